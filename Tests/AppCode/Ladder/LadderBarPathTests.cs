/*
 * Checks the path that the ladder bar takes from old points to new ones, measured in ranks.
 */
using PDLX.Ladder;
using PDLX.Ladder.Screens;

namespace Tests.AppCode.Ladder;

public sealed class LadderBarPathTests
{
    // The ranks begin at 0, 40, 83 and 128 points.
    [Theory]
    [InlineData("within a rank", 10f, 30f, 0.5f, 0.5f, 0.75f)]
    [InlineData("up a rank wraps to empty", 30f, 72.25f, 1f, 0.25f, 0.75f)]
    [InlineData("down two ranks", 94.25f, 10f, 2f, 0.25f, 0.25f)]
    [InlineData("exactly onto a boundary", 20f, 40f, 0.5f, 0.75f, 0f)]
    [InlineData("no change", 20f, 20f, 0f, 0.5f, 0.5f)]
    public void The_fill_wraps_round_at_rank_boundaries(
        string rule,
        float before,
        float after,
        float length,
        float fillHalfWay,
        float fillAtEnd
    )
    {
        // From 30 to 72.25 points the bar goes from 0.75 of the first rank to 0.75 of the second,
        // a length of 1. Half way it stands at 1.25 ranks, shown as a fill of 0.25.
        var path = new LadderBarPath(new LadderConfiguration(), before, after);

        Assert.True(
            Vector3.Distance(new(length, fillHalfWay, fillAtEnd), new(path.Length, path.FillAt(0.5f), path.FillAt(1f))) < 1e-4f,
            rule
        );
    }
}
