/*
 * Shows one rank of the ladder as a row whose look follows from a milestone state. The dialog
 * works out the state and calls Present, and calls it again to refresh, since each call sets the
 * texts, the reward, the state objects and the colours anew. Present also keeps the dialog and the
 * rank, which Claim needs to pass a press on.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;

namespace PDLX.Ladder.Screens;

/// <summary>
/// The dialog tests for skipped before claimed, so a rank that is both shows as skipped.
/// </summary>
public enum MilestoneState
{
    /// <summary>
    /// Not reached yet, or a rank without a reward.
    /// </summary>
    Incomplete,
    Claimable,
    Claimed,

    /// <summary>At or below the rank at which the month began.</summary>
    Skipped,
}

/// <summary>One rank of the ladder with the points that it needs and its reward.</summary>
public sealed class LadderProgressDialogRow : Component
{
    private const float SkippedRewardAlpha = 0.1f;
    private const float ClaimedRewardAlpha = 0.5f;

    private LadderProgressDialog? dialog;

    public required ListRow Row { get; init; }

    public required Label RankLabel { get; init; }

    public required Label PointsLabel { get; init; }

    public required DisplayedRewardContainer DisplayedReward { get; init; }

    public required CanvasGroup RewardsGroup { get; init; }

    /// <summary>Take the colour of the rank's group.</summary>
    public required Image[] RankBackgrounds { get; init; }

    public required SceneObject IncompleteState { get; init; }

    public required SceneObject ClaimableState { get; init; }

    public required SceneObject ClaimedState { get; init; }

    public required SceneObject SkippedState { get; init; }

    public int MilestoneRank { get; private set; }

    /// <summary>
    /// Does nothing before the first Present, as there is no dialog to tell.
    /// </summary>
    public void Claim() => dialog?.NotifyClaimClicked(MilestoneRank);

    public void Present(
        LadderProgressDialog owner,
        LadderConfiguration ladder,
        int rank,
        MilestoneState state,
        LadderProgressDialog.RankGroupViewConfiguration look
    )
    {
        dialog = owner;
        var points = ladder.GetMinPointsForRank(rank);
        var reward = ladder.GetRewardForMilestone(rank);
        MilestoneRank = rank;
        SceneObject.Name = $"Row_{rank}";
        RankLabel.Text = $"Rank {rank:N0}";
        // A rank that needs no points gets an empty label, not a zero.
        PointsLabel.Text = points > 0 ? $"\ue02e {points:N0}" : "";
        DisplayedReward.RefreshRewards(reward);
        RewardsGroup.Alpha = state switch
        {
            MilestoneState.Skipped => SkippedRewardAlpha,
            MilestoneState.Claimed => ClaimedRewardAlpha,
            _ => 1f,
        };

        // The lock stands for a reward still out of reach, so a rank with no reward shows no state
        // at all.
        IncompleteState.IsActive = state == MilestoneState.Incomplete && reward is not null;
        ClaimableState.IsActive = Row.IsClaimable = state == MilestoneState.Claimable;
        ClaimedState.IsActive = state == MilestoneState.Claimed;
        SkippedState.IsActive = state == MilestoneState.Skipped;

        // Only incomplete rows keep their group's colour. Claimed and skipped ones fall back to
        // the seam colour, and a claimable one stands out in green whatever its group.
        foreach (var background in RankBackgrounds)
        {
            background.Sprite = look.Background;
            background.Color = state switch
            {
                MilestoneState.Claimable => Palette.GoLine,
                MilestoneState.Incomplete => look.BackgroundColor,
                _ => Palette.Seam,
            };
        }
    }
}
