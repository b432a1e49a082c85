/*
 * Lists the career screens as ScreenEntry values, each made of an address, a build method and a
 * sample method from the same template class. TipsDialogTemplates supplies two entries, which
 * differ in their address and methods.
 */
using PDLX.Ladder.Screens;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.License;
using PDLX.Menu.Missions;
using PDLX.Screens;
using PDLX.Tips.Dialog;

namespace PDLX.Missions;

/// <summary>The screens of licence, ladder, missions, crew and tips.</summary>
internal static class CareerScreens
{
    /// <summary>
    /// The methods are passed as delegates, so creating this list builds no screen.
    /// </summary>
    public static readonly ScreenEntry[] All =
    [
        new(CrewPageTemplate.Address, CrewPageTemplate.Build, CrewPageTemplate.Sample),
        new(LadderDialogTemplate.Address, LadderDialogTemplate.Build, LadderDialogTemplate.Sample),
        new(LicenseDialogTemplate.Address, LicenseDialogTemplate.Build, LicenseDialogTemplate.Sample),
        new(MissionsTemplate.Address, MissionsTemplate.Build, MissionsTemplate.Sample),
        new(SeasonalMissionCardTemplate.Address, SeasonalMissionCardTemplate.Build, SeasonalMissionCardTemplate.Sample),
        new(TipsDialogTemplates.FirstTimeAddress, TipsDialogTemplates.BuildFirstTime, TipsDialogTemplates.SampleFirstTime),
        new(TipsDialogTemplates.PermanentAddress, TipsDialogTemplates.BuildPermanent, TipsDialogTemplates.SamplePermanent),
    ];
}
