using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>The current career milestone, and a preview of those that follow it.</summary>
public sealed class CareerMilestonesScreen : MissionsScreen
{
    public required UpcomingMilestone[] Upcoming { get; init; }

    protected override string Tab => "career";

    protected override IReadOnlyList<MissionInstance?> Missions => [Controller.GetCurrentCareerMilestone()];

    protected override string EmptyText => Texts.EmptyCareerMissionBarTitle;

    public override void RefreshScreen() => RefreshDisplay();

    public void RefreshDisplay()
    {
        RefreshMissionBoard();
        foreach (var (index, row) in Upcoming.Index())
            row.Show(Controller.GetUpcomingCareerMilestones().ElementAtOrDefault(index));
    }

    protected override bool Shows(MissionType type) => type.IsCareerMilestone();

    protected override void Subscribe() => Controller.CareerMilestonesUpdated += RefreshDisplay;

    protected override void Unsubscribe() => Controller.CareerMilestonesUpdated -= RefreshDisplay;
}
