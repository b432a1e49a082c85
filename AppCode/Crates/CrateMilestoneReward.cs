using Lattix.Saving;

namespace PDLX.Crates;

/// <summary>A reward for opening a certain number of crates, once or at intervals.</summary>
public sealed class CrateMilestoneReward
{
    public int CrateCount { get; set; }

    /// <summary>The number of crates between repeats; below 1 the reward is given only once.</summary>
    public int RepeatEvery { get; set; }

    public RewardData Reward { get; set; } = new();

    public bool IsTriggeredAt(int totalCratesOpened) =>
        totalCratesOpened == CrateCount
        || (RepeatEvery >= 1 && totalCratesOpened > CrateCount && (totalCratesOpened - CrateCount) % RepeatEvery == 0);

    /// <summary>Null when the milestone does not come again.</summary>
    public int? GetNextOccurrenceAfter(int totalCratesOpened)
    {
        if (totalCratesOpened < CrateCount)
            return CrateCount;

        return RepeatEvery < 1 ? null : CrateCount + RepeatEvery + (RepeatEvery * ((totalCratesOpened - CrateCount) / RepeatEvery));
    }
}
