/*
 * Puts a player's car on a trial strip and checks what launches, shifts, false starts, a
 * disqualification, wheelies and the finish do to it. Launch builds the car and launches it in one
 * go, but nothing moves until the test lets time pass. CreateLaunch rates the engine speed by the
 * shared LaunchWindow and takes the rating of the angle from the test, so either of them can be
 * made to fail alone. Results are read from the car's properties and from its events.
 */
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using Tools.Trials;

namespace Tests.AppCode.Gameplay.Cars;

public class PlayerCarControllerTests
{
    /// <summary>
    /// The bounds rise from left to right: the window opens at 3000, is good from 8000, perfect
    /// from 9500 to 10500 and good again up to 12000.
    /// </summary>
    private static readonly QTEWindowRange LaunchWindow = new(3000f, 8000f, 9500f, 10500f, 12000f, 12000f);

    /// <summary>
    /// At 6000 rpm a perfect shift leaves 3800. Measured against that, a good one costs 300 rpm
    /// more, a late one 750 and an early one 1200. In the last row such a loss would lead below
    /// 800, where the engine speed is held.
    /// </summary>
    [Theory]
    [InlineData("a perfect shift costs nothing but the gear's own drop", 6000f, QTEResult.Perfect, 3800f, 1f)]
    [InlineData("a good one some engine speed", 6000f, QTEResult.Good, 3500f, 1f)]
    [InlineData("an early one engine speed and speed", 6000f, QTEResult.Early, 2600f, 0.85f)]
    [InlineData("a late one also", 6000f, QTEResult.Late, 3050f, 0.92f)]
    [InlineData("the engine never falls below idle", 2500f, QTEResult.Early, 800f, 0.85f)]
    public void Shifts(string rule, float rpm, QTEResult quality, float rpmAfter, float speedLeft)
    {
        using var test = new TestWorld();
        var car = Launch(test, 10000f);
        test.AdvanceUntil(() => car.ShouldShift, "the shift window");
        ShiftData? shift = null;
        car.Shifted += data => shift = data;
        // Set only when the car is already moving in first gear, so that the loss of speed can be
        // measured from a known engine speed.
        car.EngineRpm.SetRpm(rpm);
        var speed = car.SpeedMetersPerSecond;

        // The engine speeds tested lie far outside this window of 1 to 6. The quality handed in
        // decides, not the window.
        car.PerformShift(new QTEWindowRange(1f, 2f, 3f, 4f, 5f, 6f), quality);

        Assert.True((2, rpmAfter) == (car.CurrentGear, MathF.Round(car.CurrentRPM)), rule);
        Assert.Equal(speed * speedLeft, car.SpeedMetersPerSecond, 1e-3f);
        Assert.Equal((quality, rpm, car.CurrentRPM), (shift!.Quality, shift.RPMBefore, shift.RPMAfter));
    }

    /// <summary>
    /// 10000 rpm lies in the perfect range. 11500 is above it and makes the tyres spin for half a
    /// second, so the car stands at 0.4 seconds and moves at 0.6. 2000 is below the opening of the
    /// window, and no waiting helps.
    /// </summary>
    [Theory]
    [InlineData("a perfect launch leaves at once", 10000f, QTEResult.Perfect, 0.1, true)]
    [InlineData("spinning tyres hold the car", 11500f, QTEResult.Perfect, 0.4, false)]
    [InlineData("until they grip", 11500f, QTEResult.Perfect, 0.6, true)]
    [InlineData("too little engine speed never moves it", 2000f, QTEResult.Perfect, 2.0, false)]
    [InlineData("nor does a missed angle", 10000f, QTEResult.Missed, 2.0, false)]
    public void Launches(string rule, float rpm, QTEResult angle, double seconds, bool moves)
    {
        using var test = new TestWorld();
        var car = Launch(test, rpm, angle);

        test.Advance(seconds);

        Assert.True(moves == car.CanMove, rule);
        Assert.Equal(moves, car.SpeedMetersPerSecond > 0f);
    }

    [Fact]
    public void The_finish_is_exact_within_a_step()
    {
        using var test = new TestWorld();
        var car = Launch(test, 10000f);
        var (finishedAt, frontBefore, timeBefore) = (0.0, 0f, 0.0);
        car.FinishedRace += (_, time) => finishedAt = time;
        car.DidFixedUpdate += () =>
        {
            // Keeps the last step before the finish; once the event has set finishedAt, the values
            // stay.
            if (finishedAt == 0.0)
                (frontBefore, timeBefore) = (car.GetFrontBumperWorldZ(), test.World.Clock.FixedTime);
        };

        test.AdvanceUntil(() => car.HasFinishedRace, "the finish");

        // Adds the time for the rest of the way to that of the last step: half a metre short at 50
        // m/s would make 0.01 seconds. The finish must not be rounded to a whole physics step.
        var expected = timeBefore + ((TrialStrip.LengthMeters - frontBefore) / car.FinalSpeedMetersPerSecond);
        Assert.Equal(expected, finishedAt, 1e-4);
    }

    [Fact]
    public void A_false_start_puts_the_car_back_ready_to_launch_again()
    {
        using var test = new TestWorld();
        var car = Launch(test, 10000f);
        // No time has passed since the launch, so this is still the starting position.
        var front = car.GetFrontBumperWorldZ();
        test.Advance(1.0);

        car.StopVehicle();
        car.FalseStart(default);
        test.Advance(1.0);
        Assert.Equal((front, 0, 0f), (car.GetFrontBumperWorldZ(), car.CurrentGear, car.SpeedMetersPerSecond));

        car.PerformLaunch(CreateLaunch(10000f, QTEResult.Perfect));
        test.Advance(1.0);
        Assert.True(car.GetFrontBumperWorldZ() > front + 2f);
    }

    [Fact]
    public void A_disqualified_car_rolls_out_and_cannot_launch_again()
    {
        using var test = new TestWorld();
        var car = Launch(test, 10000f);
        test.Advance(1.0);
        var speed = car.SpeedMetersPerSecond;

        car.Disqualified();
        // Must have no effect. The car goes on rolling without drive, which is why its speed has
        // to be above 0.1 but no higher than before.
        car.PerformLaunch(CreateLaunch(10000f, QTEResult.Perfect));
        test.Advance(1.0);

        Assert.False(car.CanMove);
        Assert.InRange(car.SpeedMetersPerSecond, 0.1f, speed);
    }

    [Fact]
    public void A_wheelie_lifts_only_the_front_and_comes_down_again()
    {
        using var test = new TestWorld();
        var car = Launch(test, 10000f);
        var parts = car.AbstractVehicleComponents;
        var (front, back, body) = (parts.FrontLeftTire!, parts.BackLeftTire!, parts.VehicleBody!);
        var (restHeight, highest) = (front.Position.Y, 0f);

        for (var i = 0; i < 300; i++)
        {
            test.AdvanceFrames(1);
            highest = Math.Max(highest, front.Position.Y - restHeight);
            // Checked in every frame, as a body turned about the wrong point would lift or sink
            // the rear wheels only while the front is up.
            Assert.Equal(restHeight, back.Position.Y, 1e-3f);
        }

        Assert.InRange(highest, 1f, 1.3f);
        Assert.Equal(restHeight, front.Position.Y, 1e-3f);
        // Compared without tolerance: the body has to return to its exact rest pose.
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (body.LocalPosition, body.LocalRotation));
    }

    private static PlayerCarController Launch(TestWorld test, float rpm, QTEResult angle = QTEResult.Perfect)
    {
        var car = new TrialStrip(test.World).AddCar<PlayerCarController>(new VehicleConfigurationData(), BalanceTrial.Starter);
        car.PerformLaunch(CreateLaunch(rpm, angle));
        return car;
    }

    private static LaunchData CreateLaunch(float rpm, QTEResult angle) =>
        new(LaunchWindow.GetResult(rpm).Result, LaunchWindow, rpm, angle, 1f, 0f, 0f);
}
