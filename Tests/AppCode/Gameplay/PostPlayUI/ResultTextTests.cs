using PDLX.Gameplay.PostPlayUI;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace Tests.AppCode.Gameplay.PostPlayUI;

public class ResultTextTests
{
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
}
