/*
 * Checks how the ladder turns points into ranks, progress and bar fill, and what it does with a
 * configuration that has too few ranks.
 */
using Engine.Assets;
using PDLX.Ladder;

namespace Tests.AppCode.Ladder;

public class LadderConfigurationTests
{
    private static readonly LadderConfiguration Ladder = new();

    /// <summary>
    /// The bar gives each of the 49 steps between 50 ranks the same width: 20 points are half of
    /// the first rank, so the fill is 0.5 / 49. Points below zero count as the start, and points
    /// beyond the last rank as its end.
    /// </summary>
    [Theory]
    [InlineData(-5f, 1, 0f, 0f)]
    [InlineData(20f, 1, 0.5f, 0.5f / 49f)]
    [InlineData(40f, 2, 0f, 1f / 49f)]
    [InlineData(82.9f, 2, 0.9977f, 1.9977f / 49f)]
    [InlineData(83f, 3, 0f, 2f / 49f)]
    [InlineData(5000f, 50, 1f, 1f)]
    [InlineData(9999f, 50, 1f, 1f)]
    public void Points_lead_to_ranks(float points, int rank, float progress, float barFill)
    {
        Assert.Equal(rank, Ladder.GetRankForPoints(points));
        Assert.Equal(progress, Ladder.GetNormalizedProgressInCurrentRank(points), 0.0001f);
        Assert.Equal(barFill, Ladder.GetLadderPointsProgressBarFill(points), 0.0001f);
    }

    [Fact]
    public void A_ladder_that_lacks_ranks_is_replaced_by_the_usual_one()
    {
        var configured = DataAsset.Create<LadderConfiguration>();
        configured.Ranks[1].MinPoints = 30;
        // These 20 ranks include the lowered second one, yet 35 points give rank 1. That shows the
        // whole list was replaced by the usual one, where rank 2 begins at 40.
        var broken = new LadderConfiguration { Ranks = configured.Ranks[..20] };

        Assert.Equal((2, 1), (configured.GetRankForPoints(35f), broken.GetRankForPoints(35f)));
        // Ranks 1 to 4 form group 0, and from 5 on the group is the rank divided by five, rounded
        // down. Rank 51 does not exist and falls back to 0.
        Assert.Equal([0, 0, 1, 1, 2, 9, 10, 0], new[] { 1, 4, 5, 9, 10, 49, 50, 51 }.Select(configured.GetRankGroupIndex));
        Assert.Equal((null, null), (broken.GetRewardForMilestone(1), broken.GetRewardForMilestone(51)));
        Assert.Equal("DiamondCrate", broken.GetRewardForMilestone(50)!.GetInventory().Single().ItemID);
    }
}
