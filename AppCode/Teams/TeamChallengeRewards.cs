using Lattix.Saving;

namespace PDLX.Teams;

/// <summary>What each member gets once a challenge has ended: something for every step that the team has reached, and something that grows with its score.</summary>
public sealed class TeamChallengeRewards
{
    public TeamChallengeRewardSlot[] RewardSlots { get; set; } = [];

    public ScalingRewardConfig[] ScalingRewards { get; set; } = [];

    /// <summary>What a step pays at a level; null for nothing.</summary>
    public static RewardData? GetRewardForTeamLevel(TeamChallengeRewardSlot slot, int teamLevel) =>
        slot.Rewards.Where(reward => reward.MinTeamLevel <= teamLevel).MaxBy(static reward => reward.MinTeamLevel)?.Reward;

    /// <param name="maxScore">What the team would have if every member had done everything.</param>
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

    /// <param name="share">Of the highest possible score; no finite number when there is none.</param>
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
        /// <summary>It holds from this level until another one does.</summary>
        public int MinTeamLevel { get; set; }

        public RewardData Reward { get; set; } = [];
    }

    public sealed class ScalingRewardConfig
    {
        /// <summary>For the highest score.</summary>
        public RewardData BaseReward { get; set; } = [];

        /// <summary>How much more each level of the team brings, as a share.</summary>
        public float TeamLevelMultiplier { get; set; }
    }

    /// <param name="Threshold">The score that brings it.</param>
    public sealed record RewardThreshold(RewardData Reward, int Threshold);

    /// <param name="Rewards">The lowest step first.</param>
    /// <param name="StaticRewards">What grows with the score; null when nothing does.</param>
    public sealed record CalculatedRewards(IReadOnlyList<RewardThreshold> Rewards, RewardData? StaticRewards);
}
