using Lattix.Saving;
using PDLX.Analytics;

namespace PDLX.Ladder;

public sealed partial class LadderService
{
    public event Action? RewardClaimed;

    /// <summary>Rewards up to this rank may be claimed, also after the player has fallen below it.</summary>
    public int GetEffectiveClaimableRank() => GetHighestRankReachedSinceReset();

    public bool HasMilestoneReward(int rank) => Config.GetRewardForMilestone(rank) is not null;

    public bool IsMilestoneClaimed(int rank) => Save.ClaimedRewardMilestoneRanks.BinarySearch(rank) >= 0;

    /// <summary>Ranks up to the one at which the month began pay nothing this month.</summary>
    public bool IsMilestoneSkipped(int rank) => rank <= Save.MonthStartRank;

    public int GetSkippedThroughRank() => Save.MonthStartRank;

    public IReadOnlyList<int> GetClaimedMilestones() => Save.ClaimedRewardMilestoneRanks;

    public int GetClaimableMilestoneCount() => LadderConfiguration.GetOrderedMilestoneRanks().Count(IsClaimable);

    /// <returns>0 when there is none.</returns>
    public int GetLowestClaimableMilestoneRank() => LadderConfiguration.GetOrderedMilestoneRanks().FirstOrDefault(IsClaimable);

    /// <returns>The first rank whose reward waits or has not been reached yet; 0 when there is none.</returns>
    public int GetNextUnclaimedMilestoneRank() =>
        LadderConfiguration
            .GetOrderedMilestoneRanks()
            .FirstOrDefault(rank => IsClaimable(rank) || (rank > GetEffectiveClaimableRank() && HasMilestoneReward(rank)));

    public void MarkMilestoneClaimed(int rank)
    {
        if (Save.ClaimedRewardMilestoneRanks.BinarySearch(rank) is < 0 and var place)
            Save.ClaimedRewardMilestoneRanks.Insert(~place, rank);
        SyncRewardBadge();
    }

    /// <summary>Grants and presents the reward of a rank. Does nothing for a rank that cannot be claimed.</summary>
    public async Task TryClaimMilestoneAsync(int rank)
    {
        if (!IsClaimable(rank))
            return;

        // Granted and marked before any waiting, so that the reward is neither lost nor paid twice.
        var reward = rewardProcessing.FinalizeRewardData(new RewardData(Config.GetRewardForMilestone(rank)!));
        if (!reward.Apply(rewardContext, $"Ladder rank {rank}"))
            return;

        MarkMilestoneClaimed(rank);
        AnalyticsMainMenuEvents.LadderMilestoneClaimed(rank);
        rewardProcessing.PrepareToDispenseCoinsFromReward(reward);
        await rewardProcessing.DispenseCoinsAndProcessCompletionsAsync(reward);
        await rewardProcessing.ProcessAllRewardsAsync();
        RewardClaimed?.Invoke();
    }

    /// <summary>Makes the badge show the number of claimable rewards.</summary>
    public void SyncRewardBadge()
    {
        badges.ClearAllChildren(Config.RewardBadgeLocation);
        for (int i = 0, count = GetClaimableMilestoneCount(); i < count; i++)
            badges.SetChildVisible(Config.RewardBadgeLocation, $"r{i}", visible: true);
    }

    private bool IsClaimable(int rank) =>
        rank <= GetEffectiveClaimableRank() && HasMilestoneReward(rank) && !IsMilestoneClaimed(rank) && !IsMilestoneSkipped(rank);
}
