using Engine.Assets;
using Lattix.Saving;

namespace PDLX.Crates;

/// <summary>What players get for the number of crates that they have opened.</summary>
public sealed class CrateMilestones : DataAsset
{
    public List<CrateMilestoneReward> Milestones { get; set; } = [];

    /// <summary>Null when no milestone is reached with this crate.</summary>
    public RewardData? GetMilestoneReward(int totalCratesOpened)
    {
        var reward = new RewardData(
            Milestones.Where(milestone => milestone.IsTriggeredAt(totalCratesOpened)).SelectMany(static milestone => milestone.Reward)
        );
        return reward.Count > 0 ? reward : null;
    }
}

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
