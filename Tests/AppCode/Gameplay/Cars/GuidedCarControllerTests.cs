/*
 * Checks the two kinds of car that follow a given course instead of being driven: one runs to a
 * computed plan, the other repeats recorded keys. Both get a function that turns the world's clock
 * into the time of their run, and both start once CanMove is set. For the replays, Record first
 * drives a player's car down the same strip and hands over its keys, shift times and total time.
 * The tests compare arrival times, positions, gears and pitch.
 */
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Shared;
using Tools.Trials;

namespace Tests.AppCode.Gameplay.Cars;

public class GuidedCarControllerTests
{
    private const double ExactToSeconds = 0.003;

    private static readonly VehicleConfigurationData CarClass = new();

    [Theory]
    [InlineData(7.0)]
    [InlineData(9.5)]
    public void A_planned_run_finishes_on_time(double seconds)
    {
        using var test = new TestWorld();
        var strip = new TrialStrip(test.World);
        var car = strip.AddCar<TimedCarController>(CarClass, BalanceTrial.Starter);
        var start = test.World.Clock.Time;
        // The function stretches the plan to the wanted time: with 7 seconds to go, 3.5 seconds on
        // the clock stand for half of TotalTime.
        car.CalculateMotionSegments(TrialStrip.LengthMeters, now => (float)((now - start) / seconds) * car.TotalTime);
        car.CanMove = true;

        Assert.Equal(seconds, strip.RunToFinish(car), ExactToSeconds);
    }

    [Fact]
    public void A_false_start_puts_a_planned_run_back_to_its_beginning()
    {
        using var test = new TestWorld();
        var car = new TrialStrip(test.World).AddCar<TimedCarController>(CarClass, BalanceTrial.Starter);
        var (line, start) = (car.Transform.Position, test.World.Clock.Time);
        // The lambda captures the variable start, not its present value. Setting it anew further
        // down is what rewinds the plan for the second run.
        car.CalculateMotionSegments(TrialStrip.LengthMeters, now => (float)(now - start));
        car.CanMove = true;
        test.Advance(3.0);
        Assert.True(car.Transform.Position.Z > line.Z + 10f);

        car.StopVehicle();
        car.FalseStart(line);
        // A second of waiting shows that the car stays on the line in gear 0 although the clock
        // runs on.
        test.Advance(1.0);
        Assert.Equal((line, 0), (car.Transform.Position, car.CurrentGear));

        start = test.World.Clock.Time;
        car.CanMove = true;
        test.Advance(1.0);
        // One second into the plan again, about 3.64 metres from the line. Without the new start
        // the plan would be several seconds further on.
        Assert.Equal(line.Z + 3.64f, car.VehicleRb!.Position.Z, 0.2f);
    }

    [Fact]
    public void A_car_placed_for_staging_backs_up_to_the_line()
    {
        using var test = new TestWorld();
        var car = new TrialStrip(test.World).AddCar<TimedCarController>(CarClass, BalanceTrial.Starter);
        var line = car.Transform.Position.Z;

        car.PositionForStaging();
        car.StartRoutine(car.MoveToStagedPosition(durationSeconds: 2f));

        test.Advance(1.0);
        // Half of the two seconds have passed, so the car is half of the staging distance from the
        // line. The next 1.1 seconds go just beyond the end of the move, where it must stand
        // exactly on the line.
        Assert.Equal(line + (AbstractCarController.StagingDistanceMeters / 2f), car.Transform.Position.Z, 0.1f);
        test.Advance(1.1);
        Assert.Equal(line, car.Transform.Position.Z, 1e-4f);
    }

    [Fact]
    public void A_recorded_run_is_driven_again_as_it_was()
    {
        using var test = new TestWorld();
        var strip = new TrialStrip(test.World);
        var (keys, shifts, recorded) = Record(test, strip);

        var car = strip.AddCar<ReplayCarController>(CarClass, BalanceTrial.Starter);
        // Taken after the recording, which has already used up time on the same clock.
        var (start, gears) = (test.World.Clock.Time, new List<int>());
        // Subscribed before CanMove is set, so that the change into first gear is counted as well.
        car.GearChanged += gears.Add;
        car.SetKeys(keys, now => (float)(now - start));
        car.SetShiftTimesSinceLaunch(shifts);
        car.CanMove = true;

        Assert.Equal(recorded, strip.RunToFinish(car), ExactToSeconds);
        // First gear comes with the start and one more with each shift, so four shifts give gears
        // 1 to 5.
        Assert.Equal(Enumerable.Range(1, shifts.Length + 1), gears);
    }

    [Fact]
    public void A_recorded_wheelie_is_no_steeper_than_the_car_allows()
    {
        using var test = new TestWorld();
        var strip = new TrialStrip(test.World);
        var (keys, _, _) = Record(test, strip);

        var car = strip.AddCar<ReplayCarController>(CarClass, BalanceTrial.Starter);
        var (start, layer, steepest) = (test.World.Clock.Time, car.AbstractVehicleComponents.PitchLayer!, 0f);
        car.SetKeys(keys, now => (float)(now - start));
        // Asks for 15 degrees more than the car allows. The peak must equal the limit, which shows
        // that the wheelie is cut down and not left out.
        car.SetWheelieInformation(new WheelieInformation(0.1f, CarClass.WheelieMaxAngle + 15f, 0.4f, 1f));
        car.CanMove = true;
        // Forward has length 1, so its Y is the sine of the pitch: 0.5 means 30 degrees.
        strip.RunToFinish(car, () => steepest = Math.Max(steepest, MathF.Asin(layer.Forward.Y) * 180f / MathF.PI));

        Assert.Equal(CarClass.WheelieMaxAngle, steepest, 0.5f);
    }

    /// <summary>
    /// Drives a perfect launch to the finish and notes a key after each physics step. Times count
    /// from the launch and positions from the starting point, so a replay can begin at another
    /// moment.
    /// </summary>
    private static (CarPositionKey[] Keys, float[] Shifts, double Seconds) Record(TestWorld test, TrialStrip strip)
    {
        var car = strip.AddCar<PlayerCarController>(CarClass, BalanceTrial.Starter);
        var (keys, shifts, clock) = (new List<CarPositionKey>(), new List<float>(), test.World.Clock);
        var (launchedAt, startZ) = (clock.Time, car.VehicleRb!.Position.Z);
        // Both handlers are attached before the launch so that the first step and the first shift
        // are not missed.
        car.DidFixedUpdate += () =>
            keys.Add(
                new CarPositionKey(
                    (float)(clock.Time - launchedAt),
                    car.VehicleRb.Position.Z - startZ,
                    car.VehicleRb.Rotation.ToEulerDegrees().Y,
                    car.VehicleRb.LinearVelocity.Z
                )
            );
        car.Shifted += _ => shifts.Add((float)(clock.Time - launchedAt));
        car.PerformLaunch(new LaunchData(QTEResult.Perfect, null, 0f, QTEResult.Perfect, 1f, 0f, 0f));

        var seconds = strip.RunToFinish(car, car.PerformShift);
        return ([.. keys], [.. shifts], seconds);
    }
}
