/*
 * Builds a debug view of the career milestone chain from the configured list and the save's
 * milestone index. Build labels each position through DescribeState, then passes the running
 * instance, if there is one, to AddCurrent, which offers the button its state allows. The changes
 * themselves go through the controller and model inherited from MissionCheatScreen.
 */
using PDLX.Missions;

namespace PDLX.DesignConsole.Career.Missions;

/// <summary>Walks the chain of career milestones.</summary>
public sealed class DesignConsoleCareerMilestonesScreen() : MissionCheatScreen("Career Milestones")
{
    private Mission[] Milestones => Configuration.Missions.CareerMilestones;

    protected override void Build()
    {
        AddText("=== CONFIGURED CAREER MILESTONES ===");
        if (Milestones.Length == 0)
            AddText("No career milestones configured");
        foreach (var (index, milestone) in Milestones.Index())
            AddText($"\t{index + 1}. {milestone.Text} - {DescribeState(index)}");

        AddSection("=== CURRENT MILESTONE ===");
        if (Save.CurrentCareerMilestone is { } current)
            AddCurrent(current);
        else
            AddText(Save.CareerMilestoneIndex < Milestones.Length ? "No current milestone" : "All career milestones completed!");

        AddSection("=== ACTIONS ===");
        AddText($"Current Milestone Index: {Save.CareerMilestoneIndex}");
        AddAction("Reset Career Milestones", Model.ReinitializeCareerMilestones);
    }

    /// <summary>
    /// The saved index splits the chain: with index 2, positions 0 and 1 read COMPLETED, 2 reads
    /// CURRENT and 3 onwards read LOCKED.
    /// </summary>
    private string DescribeState(int index) =>
        index < Save.CareerMilestoneIndex ? "COMPLETED"
        : index == Save.CareerMilestoneIndex ? "CURRENT"
        : "LOCKED";

    private void AddCurrent(MissionInstance milestone)
    {
        AddText($"Mission: {milestone.Mission.Text}");
        AddText($"Progress: {DescribeProgress(milestone)}");
        // A milestone that is completed but not claimable gets neither button.
        if (!milestone.IsCompleted)
            AddAction("Add Progress", () => Controller.AddMissionProgress(milestone, 1));
        else if (milestone.IsClaimable)
            AddAction("Claim Reward", () => Controller.ClaimMissionReward(milestone, source: null));
    }
}
