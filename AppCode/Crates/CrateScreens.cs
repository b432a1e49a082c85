using PDLX.Crates.Opening;
using PDLX.Crates.Slots;
using PDLX.Screens;

namespace PDLX.Crates;

/// <summary>The screens of the crate slots and the crate dialog.</summary>
internal static class CrateScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(CrateSlotsTemplate.Address, CrateSlotsTemplate.Build, CrateSlotsTemplate.Sample),
        new(CrateDialogTemplate.Address, CrateDialogTemplate.Build, CrateDialogTemplate.Sample),
    ];
}
