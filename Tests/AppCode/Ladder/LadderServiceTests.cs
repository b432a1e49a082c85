/*
 * Checks the ladder from end to end: points won and lost in races, the monthly reset and the
 * rewards for ranks. The tests write the starting state straight into the game's save data, act
 * through races, restarts or the LadderService, and read the result back from the service. The
 * month test calls LadderMonthRollover directly, with a save of its own.
 */
using Lattix.Saving;
using PDLX.Ladder;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Ladder;

public sealed class LadderServiceTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// Looked up on each use, so that no instance from before a restart is held on to.
    /// </summary>
    private LadderService Ladder => game.Get<LadderService>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The least and greatest win points are both set to 13, so a win has a fixed base: a bot at
    /// 0.9 pays 26, and a heat of 10 doubles that to 52. Quitting costs 10, which takes the
    /// starting 10 points to exactly 0, and a run without an opponent moves nothing.
    /// </summary>
    [Theory]
    [InlineData(OpponentType.Bot, 0.9f, 0, RaceResult.PlayerWon, 26f)]
    [InlineData(OpponentType.Bot, 0.9f, 10, RaceResult.PlayerWon, 52f)]
    [InlineData(OpponentType.Replay, 0.65f, 0, RaceResult.PlayerWon, 20f)]
    [InlineData(OpponentType.Replay, 0f, 2, RaceResult.PlayerWon, 26f)]
    [InlineData(OpponentType.Replay, 0.5f, 0, RaceResult.PlayerQuit, -10f)]
    [InlineData(OpponentType.NoOpponent, 0f, 0, RaceResult.PlayerWon, 0f)]
    public void A_race_moves_the_points(OpponentType opponent, float winRate, int heat, RaceResult result, float change)
    {
        (Ladder.Config.WinPointsMin, Ladder.Config.WinPointsMax) = (13f, 13f);
        (game.Data.Ladder.Points, game.Data.Player.Heat) = (10f, heat);
        var raceEvent = game.PlainEvent();
        raceEvent.RaceSetup[0].OpponentModifier = new()
        {
            Type = opponent,
            BaseWinRate = winRate,
            OpponentTime = 20f,
        };

        game.Race(raceEvent, result);

        Assert.Equal(10f + change, Ladder.CurrentPoints, 0.01f);
        // Any change leaves something for the garage bar to show, but trophies are counted for
        // gains alone: a loss of 10 gives true and 0.
        Assert.Equal(
            (change != 0f, (int)Math.Max(0f, change)),
            (Ladder.HasPendingGarageBarPresentation(), Ladder.PendingPositiveTrophyVisualCount)
        );
    }

    [Theory]
    [InlineData(2210f, 454f, 10)]
    [InlineData(583f, 176f, 5)]
    [InlineData(200f, 200f, 5)]
    public void A_new_month_drops_the_rank_and_pays_only_for_ranks_above_it(float points, float dropped, int startRank)
    {
        game.Data.Ladder.Points = points;
        // Claimed beforehand so that the reset has something to clear.
        Ladder.MarkMilestoneClaimed(2);
        // A restart within the same month serves as the control: the points must stay as they are.
        game.Restart();
        Assert.Equal(points, Ladder.CurrentPoints);

        // One minute past the reset is enough to land in the new month. High points drop, while
        // 200 is low enough to be kept.
        game.Restart(Ladder.GetTimeUntilSeasonReset() + TimeSpan.FromMinutes(1));
        Assert.Equal((dropped, 0, 0), (Ladder.CurrentPoints, Ladder.GetClaimedMilestones().Count, Ladder.GetClaimableMilestoneCount()));

        // Climbs two ranks above the one the month began with. Exactly two milestones become
        // claimable, the lowest being startRank + 1, so the ranks handed over by the reset pay
        // nothing.
        Ladder.ApplyPointGainWithPendingGaragePresentation(Ladder.Config.GetMinPointsForRank(startRank + 2));
        Assert.Equal((2, startRank + 1), (Ladder.GetClaimableMilestoneCount(), Ladder.GetLowestClaimableMilestoneRank()));
    }

    /// <summary>
    /// Months are written as year and month in one number. The first one a save sees never resets
    /// it, nor does a step back: 202612, 202701, 202612, 202701 resets once, at the first 202701.
    /// </summary>
    [Theory]
    [InlineData("a clock that is set back a little", new[] { 202612, 202701, 202612, 202701, 202702 }, new[] { 202701, 202702 })]
    [InlineData("a clock two months ahead", new[] { 202611, 202701, 202611, 202612, 202701 }, new[] { 202701, 202612, 202701 })]
    [InlineData("a clock years ahead", new[] { 203001, 202612, 202612, 202701 }, new[] { 202701 })]
    [InlineData("a clock that is set back twice", new[] { 202612, 202611, 202610, 202612, 202701 }, new[] { 202701 })]
    [InlineData("a clock two months behind", new[] { 202702, 202612, 202612, 202702, 202703 }, new[] { 202703 })]
    public void Only_a_new_month_resets_the_ladder(string clock, int[] months, int[] resets)
    {
        var save = new LadderSaveData();

        // All months go through the same save in order, so each answer depends on the ones before
        // it. The filter changes the save as it runs and must be gone through only once.
        Assert.True(resets.SequenceEqual(months.Where(month => LadderMonthRollover.TryApply(save, Ladder.Config, month))), clock);
    }

    [Fact]
    public void A_reward_is_paid_once_and_stays_claimable_after_a_fall()
    {
        // There is no menu for the coins to fly to.
        game.Test.ExpectError("CashCoins");
        game.SetBalance(CurrencyType.Cash, 0);
        Ladder.ApplyPointGainWithPendingGaragePresentation(Ladder.Config.GetMinPointsForRank(3));
        // The fall comes after rank 3 was reached, so the claim has to rest on the rank once
        // reached and not on the present points.
        game.Data.Ladder.Points = 0f;

        // Two claims for the same rank start before either is awaited, and the third is for a rank
        // not reached. The asserts follow without waiting, so the payment and the claim have to be
        // booked straight away.
        _ = Task.WhenAll(Ladder.TryClaimMilestoneAsync(3), Ladder.TryClaimMilestoneAsync(3), Ladder.TryClaimMilestoneAsync(5));

        // A second payment would show as 300.
        Assert.Equal(150, game.Balance(CurrencyType.Cash));
        Assert.Equal([3], Ladder.GetClaimedMilestones());
    }
}
