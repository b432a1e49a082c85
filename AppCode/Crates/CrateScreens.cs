using PDLX.Crates.Opening;
using PDLX.Crates.Slots;
using PDLX.Screens;

namespace PDLX.Crates;

/// <summary>Where crates wait, and where they are opened.</summary>
internal static class CrateScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(CrateSlotsTemplate.Address, CrateSlotsTemplate.Build, CrateSlotsTemplate.Sample),
        new(CrateDialogTemplate.Address, CrateDialogTemplate.Build, CrateDialogTemplate.Sample),
    ];
}
