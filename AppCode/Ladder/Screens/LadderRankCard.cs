/*
 * Shows a point total as a rank, a bar and the points on the way to the next rank; Show sets all
 * of it at once and must be called again when the points change.
 */
using Engine.UI.Graphics;
using PDLX.Kit.Controls;

namespace PDLX.Ladder.Screens;

/// <summary>The player's rank in large, with the way to the next one.</summary>
public sealed class LadderRankCard : Component
{
    public required Label RankText { get; init; }

    public required ProgressBar Progress { get; init; }

    public required Label PointsText { get; init; }

    public required Label NextRankPointsText { get; init; }

    public void Show(LadderConfiguration ladder, float points)
    {
        var rank = ladder.GetRankForPoints(points);
        RankText.Text = $"Rank {rank:N0}";
        Progress.Share = ladder.GetNormalizedProgressInCurrentRank(points);
        // Rounded down first, because the format alone would show 1499.6 as 1,500.
        PointsText.Text = $"{MathF.Floor(points):N0}";
        NextRankPointsText.Text = $"{ladder.GetMinPointsForRank(rank + 1):N0}";
    }
}
