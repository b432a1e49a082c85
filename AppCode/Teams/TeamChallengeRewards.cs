using Lattix.Saving;

namespace PDLX.Teams;

/// <summary>The rewards of a finished challenge: one for each threshold reached, plus amounts that scale with the score.</summary>
public sealed class TeamChallengeRewards
{
    public TeamChallengeRewardSlot[] RewardSlots { get; set; } = [];

    public ScalingRewardConfig[] ScalingRewards { get; set; } = [];

    /// <summary>The slot's reward at a team level; null if it has none.</summary>
    public static RewardData? GetRewardForTeamLevel(TeamChallengeRewardSlot slot, int teamLevel) =>
        slot.Rewards.Where(reward => reward.MinTeamLevel <= teamLevel).MaxBy(static reward => reward.MinTeamLevel)?.Reward;

    /// <param name="maxScore">The team's capacity times the most that one member can score.</param>
    public CalculatedRewards CalculateRewards(TeamsConfiguration.TeamLevelData teamLevel, int totalScore, int maxScore)
    {
        var thresholds =
            from slot in RewardSlots
            let reward = GetRewardForTeamLevel(slot, teamLevel.Level)
            where reward is not null
            let threshold = (int)(slot.ThresholdPercent * maxScore)
            orderby threshold
            select new RewardThreshold(reward, threshold);
        return new CalculatedRewards(
            [.. thresholds],
            ScalingRewards.Length == 0 ? null : Scale(teamLevel.Level, (float)totalScore / maxScore)
        );
    }

    /// <summary>Everything that a member gets for a score.</summary>
    /// <inheritdoc cref="CalculateRewards"/>
    public RewardData GetAllRewards(TeamsConfiguration.TeamLevelData teamLevel, int totalScore, int maxScore)
    {
        var (thresholds, scaled) = CalculateRewards(teamLevel, totalScore, maxScore);
        var all = new RewardData().AddRange(scaled);
        foreach (var reached in thresholds.Where(step => step.Threshold <= totalScore))
            all.AddRange(reached.Reward);
        return all;
    }

    /// <param name="share">The score divided by the maximum; not finite when the maximum is 0.</param>
    private RewardData Scale(int teamLevel, float share)
    {
        var scaled = new RewardData();
        foreach (var config in ScalingRewards)
        {
            var factor = share * ((config.TeamLevelMultiplier * teamLevel) + 1f);
            foreach (var entry in config.BaseReward)
            {
                var amount = Math.Round((double)(factor * entry.Amount));
                if (double.IsFinite(amount) && amount >= 1.0)
                    scaled.Add(entry.Clone((int)amount));
            }
        }

        return scaled;
    }

    /// <summary>A step on the way to the highest score.</summary>
    public sealed class TeamChallengeRewardSlot
    {
        /// <summary>The share of the highest score, 0 to 1.</summary>
        public float ThresholdPercent { get; set; }

        public RewardAtTeamLevel[] Rewards { get; set; } = [];
    }

    public sealed class RewardAtTeamLevel
    {
        /// <summary>The reward applies from this level up to the next entry's.</summary>
        public int MinTeamLevel { get; set; }

        public RewardData Reward { get; set; } = [];
    }

    public sealed class ScalingRewardConfig
    {
        /// <summary>The amounts at the maximum score, before the level bonus.</summary>
        public RewardData BaseReward { get; set; } = [];

        /// <summary>How much more each level of the team brings, as a share.</summary>
        public float TeamLevelMultiplier { get; set; }
    }

    /// <param name="Threshold">The score that earns the reward.</param>
    public sealed record RewardThreshold(RewardData Reward, int Threshold);

    /// <param name="Rewards">The lowest step first.</param>
    /// <param name="StaticRewards">The scaled rewards; null when none are configured.</param>
    public sealed record CalculatedRewards(IReadOnlyList<RewardThreshold> Rewards, RewardData? StaticRewards);
}
