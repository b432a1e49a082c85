using Engine.Assets;
using Lattix.Saving;

namespace PDLX.Crates;

/// <summary>Rewards for the number of crates that the player has opened.</summary>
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
