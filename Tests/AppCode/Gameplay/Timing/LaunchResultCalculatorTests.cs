/*
 * Checks that a value exactly on a threshold already gets the next grade.
 */
using PDLX.Gameplay.Timing;

namespace Tests.AppCode.Gameplay.Timing;

public sealed class LaunchResultCalculatorTests
{
    /// <summary>
    /// Between two thresholds the percentage is the share of the way: 15 between 10 and 30 gives
    /// (15 - 10) / (30 - 10) = 0.25.
    /// </summary>
    [Theory]
    [InlineData(9f, QTEResult.Early, QTEResult.Early, 0f)]
    [InlineData(15f, QTEResult.Good, QTEResult.Perfect, 0.25f)]
    [InlineData(30f, QTEResult.Perfect, QTEResult.Perfect, 1f)]
    [InlineData(40f, QTEResult.Late, QTEResult.Late, 0f)]
    public void Each_threshold_begins_a_grade(float value, QTEResult min, QTEResult max, float percent) =>
        Assert.Equal(new LaunchResult(min, max, percent), new LaunchResultCalculator(10f, 30f) { PerfectEnd = 40f }.GetResult(value));
}
