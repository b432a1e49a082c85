/*
 * Pins down two rules that analytics reports depend on: when a race counts as perfect, and which
 * bucket a frame rate falls into.
 */
using PDLX.Analytics;

namespace Tests.AppCode.Analytics;

public class GameAnalyticsTests
{
    /// <summary>
    /// Without a single shift the number of gears decides: a car with several gears fails, a car
    /// without them passes on its launch alone. PerfectLaunchRevs is true in each row, so only the
    /// timing half of the launch varies.
    /// </summary>
    [Theory]
    [InlineData(true, 4, 4, true, true)]
    [InlineData(true, 4, 3, true, false)]
    [InlineData(false, 4, 4, true, false)]
    [InlineData(true, 0, 0, true, false)]
    [InlineData(true, 0, 0, false, true)]
    public void A_perfect_race_needs_a_perfect_launch_and_only_perfect_shifts(
        bool timing,
        int shifts,
        int perfectShifts,
        bool hasSeveralGears,
        bool expected
    )
    {
        var driving = new DrivingRecord
        {
            PerfectLaunchTiming = timing,
            PerfectLaunchRevs = true,
            Shifts = shifts,
            PerfectShifts = perfectShifts,
        };

        Assert.Equal(expected, AnalyticsGameplayEvents.IsPerfectRace(driving, hasSeveralGears));
    }

    [Theory]
    [InlineData(9.99, "0-10")]
    [InlineData(10, "10-25")]
    [InlineData(55, "55-75")]
    [InlineData(75, "75+")]
    public void A_frame_rate_on_a_border_belongs_to_the_higher_bucket(double fps, string bucket) =>
        Assert.Equal(bucket, AnalyticsPerformanceSampling.GetFPSBucket(fps));
}
