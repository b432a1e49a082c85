/*
 * Checks the formulas that turn a car's configuration and stats into shift windows, launch
 * penalties, lane forces and a planned run, without a world or a moving car.
 */
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;

namespace Tests.AppCode.Gameplay.Cars;

public class VehicleConfigurationTests
{
    private static readonly VehicleConfigurationData Untuned = new();

    /// <summary>
    /// A straight line between the first and last rows would give 750, 1650 and 1550 in the middle.
    /// The expected values differ because the blend is between two neighbouring difficulties, not
    /// between the two ends.
    /// </summary>
    [Theory]
    [InlineData("the worst handling gets the hardest windows", 0f, 500f, 300f, 100f)]
    [InlineData("between two difficulties they blend", 500f, 850f, 1125f, 900f)]
    [InlineData("the best gets the easiest", 1000f, 1000f, 3000f, 3000f)]
    public void Handling_widens_the_shift_windows(string rule, float handling, float window, float good, float perfect)
    {
        var stats = new VehicleRaceStatsContext(new VehicleSelectionData { GameplayHandlingStat = handling });

        var difficulty = Untuned.GetQTEDifficulty(stats);

        Assert.True(
            (window, good, perfect) == (Round(difficulty.Window), Round(difficulty.GoodWindow), Round(difficulty.PerfectWindow)),
            rule
        );

        static float Round(float value) => MathF.Round(value, 2);
    }

    /// <summary>
    /// With handling equal to the other stats the perfect range is 1000 rpm wide. At 1000 against
    /// 500 it grows by 348 on either side of 10000, while the outer bounds stay where they are.
    /// </summary>
    [Theory]
    [InlineData(500f, 9500f, 10500f)]
    [InlineData(1000f, 9152f, 10848f)]
    public void Handling_beyond_the_other_stats_widens_the_perfect_launch(float handling, float start, float end)
    {
        var window = Untuned.BuildLaunchRpmWindow(new VehicleGameplayStats(500f, 500f, handling, 500f));

        Assert.Equal((start, end), (MathF.Round(window.PerfectWindowStart), MathF.Round(window.PerfectWindowEnd)));
        Assert.Equal((3000f, 8000f, 12000f), (window.WindowStart, window.GoodWindowStart, window.GoodWindowEnd));
    }

    /// <summary>
    /// The perfect range is 9500 to 10500, with both ends included, so one width away means 8500 or
    /// 11500. Two factors multiply there, for example 0.95 * 0.8 = 0.76. Only the launch above the
    /// range has wheelspin; null stands for none.
    /// </summary>
    [Theory]
    [InlineData("inside the perfect window nothing is lost", 10500f, 1f, null)]
    [InlineData("one width below", 8500f, 0.95f * 0.8f, null)]
    [InlineData("one width above the tyres spin, too", 11500f, 0.9f * 0.6f, 0.5f)]
    public void A_launch_beside_the_perfect_window_costs_torque(string rule, float rpm, float torque, float? wheelspin)
    {
        var window = Untuned.BuildLaunchRpmWindow(new VehicleGameplayStats(500f, 500f, 500f, 500f));
        var launch = new LaunchData(window.GetResult(rpm).Result, window, rpm, QTEResult.Perfect, 1f, 0f, 0f);

        Assert.True(MathF.Abs(torque - LaunchPenalty.GetTorqueMultiplier(Untuned, launch)) < 1e-5f, rule);
        Assert.Equal(wheelspin, LaunchPenalty.GetWheelspinSeconds(Untuned, launch));
    }

    /// <summary>
    /// The push points back to the middle, hence the opposite sign, and is equally strong on both
    /// sides. At 2.2 the car is still free.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0f)]
    [InlineData(2.2f, 0f)]
    [InlineData(3.1f, -3.75f)]
    [InlineData(-3.1f, 3.75f)]
    [InlineData(9f, -15f)]
    public void Cars_that_drift_out_of_their_lane_are_pushed_back(float offset, float acceleration) =>
        Assert.Equal(acceleration, LaneEdgeForcefield.GetAcceleration(Untuned, offset, 0f), 1e-3f);

    [Fact]
    public void A_planned_run_goes_through_all_its_gears_without_a_jump()
    {
        var profile = new MotionProfile(Untuned, new VehicleGameplayStats(400f, 500f, 1000f, 1000f), 304.8f);

        Assert.Equal(304.8f, profile.TotalDistance, 1e-2f);
        // A gear may take up several segments in a row, so repeats are dropped before comparing.
        Assert.Equal([1, 2, 3, 4, 5], profile.Segments.Select(segment => segment.GearIndex).Distinct());
        // Each segment is paired with its successor. Time, distance and speed must be handed on
        // exactly, since a gap would show as a jump of the car.
        Assert.All(
            profile.Segments.Zip(profile.Segments.Skip(1)),
            pair =>
                Assert.Equal(
                    (pair.First.TimeEnd, pair.First.DistanceEnd, pair.First.VelocityEnd),
                    (pair.Second.TimeStart, pair.Second.DistanceStart, pair.Second.VelocityStart)
                )
        );
        // Looking up the time for a distance and then the position at that time must lead back to
        // the same distance.
        Assert.Equal(100f, profile.At(profile.GetSecondsToReach(100f)).Position, 1e-2f);
    }
}
