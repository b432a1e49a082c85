/*
 * Checks when a crate milestone pays and comes next, and how several milestones add up in one
 * reward.
 */
using Lattix.Saving;
using PDLX.Crates;

namespace Tests.AppCode.Crates;

public class CrateMilestonesTests
{
    /// <summary>
    /// RepeatEvery 0 means once, so nothing follows after 10. With 5 the milestone returns at 15,
    /// 20 and so on, and the next one is always later than the count given: 10 leads to 15.
    /// </summary>
    [Theory]
    [InlineData(5, 9, false, 10)]
    [InlineData(5, 10, true, 15)]
    [InlineData(5, 12, false, 15)]
    [InlineData(5, 20, true, 25)]
    [InlineData(0, 9, false, 10)]
    [InlineData(0, 10, true, null)]
    [InlineData(0, 20, false, null)]
    public void Milestones_come_once_or_again_and_again(int repeatEvery, int opened, bool pays, int? next)
    {
        var milestone = new CrateMilestoneReward { CrateCount = 10, RepeatEvery = repeatEvery };

        Assert.Equal((pays, next), (milestone.IsTriggeredAt(opened), milestone.GetNextOccurrenceAfter(opened)));
    }

    [Fact]
    public void Milestones_that_meet_pay_together()
    {
        var milestones = new CrateMilestones { Milestones = [Gold(10, 0), Gold(5, 5), Gold(7, 0)] };

        // At 10 the single milestone and the repeating one (5 + 5) pay 25 each, while the one at 7
        // is over.
        Assert.Equal(50, milestones.GetMilestoneReward(10)!.GetCurrency(CurrencyType.Gold)!.Amount);
        Assert.Null(milestones.GetMilestoneReward(11));
        // Adding up must not write the sum into the first milestone's own reward.
        Assert.Equal(25, milestones.Milestones[0].Reward.GetCurrency(CurrencyType.Gold)!.Amount);

        static CrateMilestoneReward Gold(int count, int repeatEvery) =>
            new()
            {
                CrateCount = count,
                RepeatEvery = repeatEvery,
                Reward = new RewardData().AddCurrency(CurrencyType.Gold, 25),
            };
    }
}
