using PDLX.Screens;
using PDLX.Tips.Dialog;

namespace PDLX.Missions;

/// <summary>The screens of licence, ladder, missions, crew, sponsors and tips.</summary>
internal static class CareerScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(TipsDialogTemplates.FirstTimeAddress, TipsDialogTemplates.BuildFirstTime),
        new(TipsDialogTemplates.PermanentAddress, TipsDialogTemplates.BuildPermanent),
    ];
}
