/*
 * Tests the level and size a team reaches with its experience, and the rewards of a team
 * challenge. A challenge pays fixed rewards for thresholds of the score and a scaling reward that
 * grows with both team level and score.
 */
using Engine.Assets;
using Lattix.Saving;
using PDLX.Teams;
using static PDLX.Teams.TeamChallengeRewards;

namespace Tests.AppCode.Teams;

public class TeamsConfigurationTests
{
    /// <summary>
    /// Experience outside the table is held at its ends: below 0 gives level 1, and far above gives
    /// 30. A threshold belongs to the higher level, as 449 and 450 show.
    /// </summary>
    [Theory]
    [InlineData(-5, 1, 10)]
    [InlineData(0, 1, 10)]
    [InlineData(449, 3, 10)]
    [InlineData(450, 4, 15)]
    [InlineData(183899, 29, 45)]
    [InlineData(9000000, 30, 50)]
    public void Teams_grow_with_their_experience(int experience, int level, int members)
    {
        var reached = DataAsset.Create<TeamsConfiguration>().GetLevelForExperience(experience);
        Assert.Equal((level, members), (reached.Level, reached.PlayerCap));
    }

    /// <summary>
    /// At level 5 the cash is 800 * (1 + 5 * 0.05) = 1000 times the share of the score, so 999 of
    /// 1000 pays 999, and 5 of 2000 gives 2.5, rounded to 2. A maximum of 0 reaches all thresholds
    /// but pays no cash.
    /// </summary>
    [Theory]
    [InlineData("one step short", 5, 999, 1000, """{"Cash":999,"Wrenches":1}""")]
    [InlineData("everything", 5, 1000, 1000, """{"Cash":1000,"Wrenches":1,"Tickets":1}""")]
    [InlineData("higher teams get more", 10, 500, 1000, """{"Cash":600,"Wrenches":4}""")]
    [InlineData("halves go to the even number", 5, 5, 2000, """{"Cash":2}""")]
    [InlineData("nobody could do anything", 5, 0, 0, """{"Tickets":1,"Wrenches":1}""")]
    public void A_challenge_pays_for_every_step_and_for_the_score(string rule, int level, int score, int maxScore, string expected)
    {
        var rewards = new TeamChallengeRewards
        {
            RewardSlots =
            [
                new() { ThresholdPercent = 1f, Rewards = [Pay(1, CurrencyType.Tickets, 1)] },
                new() { ThresholdPercent = 0.5f, Rewards = [Pay(8, CurrencyType.Wrenches, 4), Pay(2, CurrencyType.Wrenches, 1)] },
                new() { ThresholdPercent = 0f, Rewards = [Pay(20, CurrencyType.Gold, 50)] },
            ],
            ScalingRewards = [new() { BaseReward = new RewardData().AddCurrency(CurrencyType.Cash, 800), TeamLevelMultiplier = 0.05f }],
        };

        Assert.Equal(expected, rewards.GetAllRewards(new() { Level = level }, score, maxScore).ToString());
        // Scaling must work on a copy, or the configured reward would grow with each payment.
        Assert.True(rewards.ScalingRewards[0].BaseReward.GetCurrency(CurrencyType.Cash)!.Amount == 800, rule);
    }

    private static RewardAtTeamLevel Pay(int level, CurrencyType currency, int amount) =>
        new() { MinTeamLevel = level, Reward = new RewardData().AddCurrency(currency, amount) };
}
