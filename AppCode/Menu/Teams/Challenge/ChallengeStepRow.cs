/*
 * Draws one threshold of the challenge ladder with its reward; TeamChallengeInfoView calls Show on
 * each copied row when it redraws the standing.
 */
using Engine.UI.Graphics;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Challenge;

/// <summary>One reward on the ladder of the team challenge.</summary>
public sealed class ChallengeStepRow : Component
{
    public required ListRow Row { get; init; }

    public required DisplayedRewardContainer Reward { get; init; }

    public required Label Threshold { get; init; }

    public required SceneObject ReachedMark { get; init; }

    public void Show(TeamChallengeRewards.RewardThreshold step, bool isReached)
    {
        Row.IsClaimable = isReached;
        Reward.RefreshRewards(step.Reward);
        // The check mark takes the number's place on a reached step; otherwise 1500 reads 1,500 in
        // an English culture.
        Threshold.Text = isReached ? "" : $"{step.Threshold:N0}";
        ReachedMark.IsActive = isReached;
    }
}
