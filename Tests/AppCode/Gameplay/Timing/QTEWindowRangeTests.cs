/*
 * Checks how a value is graded against three nested windows, given either as six edges or as a
 * centre with a difficulty.
 */
using PDLX.Gameplay.Timing;

namespace Tests.AppCode.Gameplay.Timing;

public class QTEWindowRangeTests
{
    private static readonly QTEWindowRange Window = new(1000f, 2000f, 3000f, 4000f, 6000f, 7000f);

    /// <summary>
    /// Accuracy falls from 1 at the perfect window to 0 at the outer edge of the good one, on each
    /// side by its own width: 2750 gives 750 / 1000 = 0.75, and 5500 gives 500 / 2000 = 0.25.
    /// </summary>
    [Theory]
    [InlineData(999f, QTEResult.Missed, 0f)]
    [InlineData(1000f, QTEResult.Early, 0f)]
    [InlineData(2000f, QTEResult.Good, 0f)]
    [InlineData(2750f, QTEResult.Good, 0.75f)]
    [InlineData(3000f, QTEResult.Perfect, 1f)]
    [InlineData(4000f, QTEResult.Perfect, 1f)]
    [InlineData(5500f, QTEResult.Good, 0.25f)]
    [InlineData(6000f, QTEResult.Good, 0f)]
    [InlineData(7000f, QTEResult.Late, 0f)]
    [InlineData(7001f, QTEResult.Missed, 0f)]
    public void Each_edge_belongs_to_the_better_window(float value, QTEResult result, float accuracy) =>
        Assert.Equal((result, accuracy), Window.GetResult(value));

    [Fact]
    public void Inner_windows_that_are_too_wide_end_with_the_outer_one()
    {
        // The outer window reaches 500 to either side of 5000. The wider inner ones are cut to it,
        // so 4500 is still Perfect and 4499 is Missed at once.
        var window = new QTEWindowRange(
            5000f,
            new QTEDifficulty
            {
                Window = 1000f,
                GoodWindow = 3000f,
                PerfectWindow = 3000f,
            }
        );

        Assert.Equal(QTEResult.Perfect, window.GetResult(4500f).Result);
        Assert.Equal(QTEResult.Missed, window.GetResult(4499f).Result);
    }
}
