/*
 * Lists the garage page, sampled in its edit-car view, and the part dialog, keyed by dialog style,
 * as screen entries.
 */
using PDLX.Menu.Garage.Parts;
using PDLX.Screens;

namespace PDLX.Menu.Garage;

internal static class GarageScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(GarageTemplate.Address, GarageTemplate.Build, GarageTemplate.SampleEditCar),
        ScreenEntry.ForDialogStyle(PDLXPartDialog.PartDialogStyle, PartDialogTemplate.Build, PartDialogTemplate.Sample),
    ];
}
