/*
 * Reports visits to the missions screen and the progress of single missions. The caller supplies
 * all counts, because nothing is remembered between opening and closing. A mission's completion
 * and the claim of its reward are separate events, which share the mission and its type as keys.
 */
using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>Analytics events for missions and their screens. A tab is "career", "daily" or "seasonal".</summary>
public static class AnalyticsMissionsEvents
{
    /// <summary>
    /// The counts describe the moment of opening, before the player claims anything.
    /// </summary>
    public static void MissionsScreenOpened(string tab, int claimableCount, int inProgressCount)
    {
        Log.D($"missions screen opened: {tab} (claimable: {claimableCount}, inProgress: {inProgressCount})");
        BackendEvents.Send(
            "Missions Screen Opened",
            new()
            {
                ["tab"] = tab,
                ["claimableCount"] = claimableCount,
                ["inProgressCount"] = inProgressCount,
            }
        );
    }

    /// <param name="ignoredClaimable">Rewards that the player left unclaimed.</param>
    public static void MissionsScreenClosed(string tab, int claimedThisVisit, int ignoredClaimable)
    {
        // With three rewards open, of which the player takes two, the event carries 2 claimed and
        // 1 ignored.
        Log.D($"missions screen closed: {tab} (claimed: {claimedThisVisit}, ignoredClaimable: {ignoredClaimable})");
        BackendEvents.Send(
            "Missions Screen Closed",
            new()
            {
                ["tab"] = tab,
                ["claimedThisVisit"] = claimedThisVisit,
                ["ignoredClaimable"] = ignoredClaimable,
            }
        );
    }

    public static void MissionCompleted(string mission, string missionType)
    {
        Log.D($"mission completed: {mission} ({missionType})");
        BackendEvents.Send("Mission Completed", new() { ["mission"] = mission, ["missionType"] = missionType });
    }

    /// <summary>
    /// Kept apart from MissionCompleted, so a reward that is never collected shows up as a
    /// completion without a claim.
    /// </summary>
    public static void MissionRewardClaimed(string mission, string missionType)
    {
        Log.D($"mission reward claimed: {mission} ({missionType})");
        BackendEvents.Send("Mission Reward Claimed", new() { ["mission"] = mission, ["missionType"] = missionType });
    }

    /// <summary>
    /// The flag separates banners for a completed mission from those for one still in progress.
    /// </summary>
    public static void MissionBannerShown(string mission, string missionType, bool isCompleted) =>
        BackendEvents.Send(
            "Mission Banner Shown",
            new()
            {
                ["mission"] = mission,
                ["missionType"] = missionType,
                ["isCompleted"] = isCompleted,
            }
        );
}
