/*
 * Gives the shared board of MissionsScreen a list of exactly one entry, so it has a single bar,
 * which shows the empty text when there is no current milestone.
 */
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>The current career milestone.</summary>
public sealed class CareerMilestonesScreen : MissionsScreen
{
    protected override string Tab => "career";

    protected override IReadOnlyList<MissionInstance?> Missions => [Controller.GetCurrentCareerMilestone()];

    protected override string EmptyText => Texts.EmptyCareerMissionBarTitle;

    public void RefreshDisplay() => RefreshMissionBoard();

    protected override bool Shows(MissionType type) => type.IsCareerMilestone();

    /// <summary>
    /// RefreshDisplay leads to the same RefreshMissionBoard as the base RefreshScreen.
    /// </summary>
    protected override void Subscribe() => Controller.CareerMilestonesUpdated += RefreshDisplay;

    protected override void Unsubscribe() => Controller.CareerMilestonesUpdated -= RefreshDisplay;
}
