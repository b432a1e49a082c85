/*
 * Checks the words and marks of the screen after a race, without running a race. Each test builds
 * its input by hand: a WinLossInfo for the headline, and two runs or one run for the lines of the
 * slip.
 */
using PDLX.Gameplay.PostPlayUI;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace Tests.AppCode.Gameplay.PostPlayUI;

public class ResultTextTests
{
    /// <summary>
    /// A won race in the middle of a series reports progress (2 of 3), and the last one reports the
    /// win. A red light takes precedence even when LocalPlayerWon is true.
    /// </summary>
    [Theory]
    [InlineData(true, false, 1, 1, "You Win!")]
    [InlineData(true, false, 2, 3, "2 of 3 Complete!")]
    [InlineData(true, false, 3, 3, "You Win!")]
    [InlineData(false, false, 2, 3, "Defeat")]
    [InlineData(true, true, 1, 1, "Red Light")]
    public void The_headline_tells_the_outcome(bool won, bool redLight, int race, int races, string headline) =>
        Assert.Equal(
            headline,
            PostPlayUIView.DescribeOutcome(
                new WinLossInfo
                {
                    LocalPlayerWon = won,
                    RedLight = redLight,
                    CurrentRaceNumber = race,
                    TotalRaces = races,
                }
            )
        );

    /// <summary>
    /// The line reads ElapsedTime for every kind, so the kind alone picks the rule. Less is better
    /// for reactions, but a negative one loses to a positive one, and of two negative ones the one
    /// nearer zero wins. A time of 0 loses to a real time, equal times favour the left, and two
    /// speeds of 0 give no mark.
    /// </summary>
    [Theory]
    [InlineData(SlipLine.Measure.Reaction, 0.1f, 0.2f, true)]
    [InlineData(SlipLine.Measure.Reaction, 0.1f, -0.01f, true)]
    [InlineData(SlipLine.Measure.Reaction, -0.2f, -0.05f, false)]
    [InlineData(SlipLine.Measure.Time, 1.5f, 1.5f, true)]
    [InlineData(SlipLine.Measure.Time, 0f, 9.5f, false)]
    [InlineData(SlipLine.Measure.Speed, 70f, 71f, false)]
    [InlineData(SlipLine.Measure.Speed, 0f, 0f, null)]
    public void The_slip_marks_the_better_figure(SlipLine.Measure kind, float left, float right, bool? isLeftBetter) =>
        Assert.Equal(
            isLeftBetter,
            new SlipLine("", static run => run.ElapsedTime, kind).IsLeftBetter(new() { ElapsedTime = left }, new() { ElapsedTime = right })
        );

    /// <summary>
    /// The middle figure is the rounded total minus the rounded reaction, so the printed column
    /// adds up: 0.4376 + 8.8396 gives 9.277, and 9.277 - .438 is 8.839, although 8.8396 alone would
    /// round to 8.840. Without an elapsed time, both it and the total become a dash.
    /// </summary>
    [Theory]
    [InlineData(0.4376f, 8.8396f, ".438", "8.839", "9.277")]
    [InlineData(0.1234f, 5.1234f, ".123", "5.124", "5.247")]
    [InlineData(-0.0016f, 5.0004f, "-.002", "5.001", "4.999")]
    [InlineData(0.2f, 0f, ".200", "–", "–")]
    public void The_slip_adds_up(float reaction, float elapsed, string reactionText, string elapsedText, string totalText)
    {
        var run = new StatsPlayerInfo { ReactionTime = reaction, ElapsedTime = elapsed };

        Assert.Equal([reactionText, elapsedText, totalText], Write("Reaction", "1,000 ft", "Total"));

        string[] Write(params string[] names) =>
            Array.ConvertAll(names, name => SlipLine.All.First(line => line.Name == name).Write(run, isImperial: true));
    }
}
