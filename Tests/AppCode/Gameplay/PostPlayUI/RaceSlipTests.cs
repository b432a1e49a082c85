/*
 * Plays a race in a test world with a HeadlessDriver and checks the slip that RaceSlip.Of builds
 * from it. The tests vary only the opponent modifier; Race does the rest and hands back the slip,
 * and Seconds turns a printed figure into a number again, found by the name of its line.
 */
using System.Globalization;
using PDLX.Gameplay.PostPlayUI;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.AppCode.Gameplay.PostPlayUI;

public class RaceSlipTests
{
    [Theory]
    [InlineData("a rival who is slower", 14f, true)]
    [InlineData("a rival who is faster", 7f, false)]
    public void The_slip_shows_who_was_better_at_what(string rival, float time, bool isPlayerFaster)
    {
        var slip = Race(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.Bot, OpponentTime = time });

        // Race passes hasPlayerWon as true for both rivals, so the mark on the last line has to
        // come from the times: 7 seconds beats the player although he is said to have won.
        Assert.True(slip.Lines[^1].IsPlayerBetter == isPlayerFaster, rival);
        Assert.Equal(Seconds(slip, "Reaction") + Seconds(slip, "1,000 ft"), Seconds(slip, "Total"), 0.0015);
        Assert.True(Seconds(slip, "60 ft") < Seconds(slip, "330 ft") && Seconds(slip, "330 ft") < Seconds(slip, "1/8 mile"));
        Assert.All(slip.Lines, static line => Assert.NotEqual("", line.Player));
    }

    [Fact]
    public void A_run_against_the_clock_is_compared_with_the_time_to_beat()
    {
        var slip = Race(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent, OpponentTime = 13f });

        Assert.Null(slip.Opponent);
        Assert.Equal(("13.000", true), (slip.Lines[^1].Opponent, slip.Lines[^1].IsPlayerBetter));
        Assert.All(slip.Lines.SkipLast(1), static line => Assert.Null(line.IsPlayerBetter));
    }

    private static RaceSlip Race(RaceEventOpponentModifier opponent)
    {
        // The world is disposed when Race returns, so the tests can look only at the slip and not
        // at the race behind it.
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Begin(opponent);
        race.Drive(new HeadlessDriver());
        return RaceSlip.Of(race.Race, "Rival", opponent.OpponentTime, hasPlayerWon: true, isImperial: true);
    }

    /// <summary>
    /// Relies on Lines and LineNames having the same order. An unknown name gives index -1 and
    /// fails the test.
    /// </summary>
    private static double Seconds(RaceSlip slip, string line) =>
        double.Parse(slip.Lines[RaceSlip.LineNames.ToList().IndexOf(line)].Player, CultureInfo.InvariantCulture);
}
