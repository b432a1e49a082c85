/*
 * Drives the race through its touch controls, with a HeadlessDriver or with the finger moved by
 * hand, and checks launches, steering and shifts. The tests share the world and the race that the
 * constructor makes. Begin has to come first, as Car and Input are read from the running race;
 * BringToLights or LaunchNow then takes it further. RunFrames and Tap step through single frames
 * where the exact moment matters.
 */
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.RaceEvents;
using Tests.Play;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.AppCode.Gameplay.Race;

/// <summary>Presses, pulls and taps as a player does, and looks at what comes of it.</summary>
public sealed class HumanInputControllerTests : IDisposable
{
    /// <summary>
    /// A share of the screen's height, not a number of pixels: in a window 720 high it is a pull of
    /// about 200 pixels.
    /// </summary>
    private const float PerfectPull = 0.278f;

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    /// <summary>
    /// The constructor's lambda reads this field on every frame, so a test can change the frame
    /// rate after the race has been made.
    /// </summary>
    private double frameSeconds = TestWorld.FrameSeconds;

    public HumanInputControllerTests() => race = new HeadlessRace(test.World, () => test.RunFrame(frameSeconds));

    /// <summary>
    /// Looked up on each use, because a test that calls Launch twice begins the race twice.
    /// </summary>
    private PlayerCarController Car => race.Race.PlayerHumanCar!;

    private HumanInputController Input => race.Race.HumanInputController!;

    public void Dispose() => test.Dispose();

    /// <summary>
    /// The window has two sides: 0.24 and 0.305 are both Good around the perfect 0.278, while 0.15
    /// falls short as Early and 0.45 goes past as Late.
    /// </summary>
    [Theory]
    [InlineData("the middle of the green", PerfectPull, QTEResult.Perfect)]
    [InlineData("a bit below it", 0.24f, QTEResult.Good)]
    [InlineData("far below it", 0.15f, QTEResult.Early)]
    [InlineData("a bit above it", 0.305f, QTEResult.Good)]
    [InlineData("as far as it goes", 0.45f, QTEResult.Late)]
    public void A_launch_is_graded_by_how_far_the_handle_was_pulled(string place, float pull, QTEResult expected) =>
        Assert.True(expected == Launch(new HeadlessDriver { Pull = pull }).RPMResult, $"Pulled to {place}.");

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(800, 900)]
    public void The_same_pull_is_perfect_in_every_window(int width, int height)
    {
        Begin();
        var driver = new HeadlessDriver();
        // Stops before the handle is taken, with the finger up. The window then changes size
        // between the earlier touches and the pull, and the same driver has to find the handle in
        // its new place.
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback && !race.Finger.IsPressed, driver);

        test.Device.Resize(width, height);

        Assert.Equal(QTEResult.Perfect, LaunchNow(driver).RPMResult);
    }

    [Fact]
    public void Steering_against_the_swing_keeps_the_car_straight()
    {
        Begin();
        BringToLights();
        var (aside, worst) = (0f, 0f);
        // Acts as a simple controller: each frame looks at the swing, moves the finger a little
        // against it and runs one frame.
        for (var frame = 0; frame < 70; frame++)
        {
            // The correction adds up over the frames. Each step is a third of what the present
            // angle calls for at the car's steering rate, so the finger closes in on the swing
            // without overshooting wildly.
            aside -= Input.AngleValue / Car.VehicleConfig.CounterSteeringRate / 3f;
            race.Finger.Press(race.Finger.HandlePlace + (race.Finger.ScreenSize * new Vector2(aside, -PerfectPull)));
            RunFrames(1);
            // The first 30 frames are for settling and keep the worst value at 0; the largest
            // swing of the other 40 frames is what counts.
            worst = frame < 30 ? 0f : Math.Max(worst, MathF.Abs(Input.AngleValue));
        }

        Assert.True(worst < Input.LaunchAngleWindowRange!.GoodWindowEnd, $"The car still swings by {worst}.");
    }

    [Fact]
    public void Whoever_lets_go_before_green_can_pull_again_unless_the_car_may_leave_early()
    {
        Begin();
        // Has to be set after Begin, which provides the car, and before the handle is let go.
        Car.VehicleConfig.AllowRedLighting = false;
        BringToLights();
        race.Finger.Release();
        RunFrames(2);

        Assert.Equal((0f, false), (Input.RPMValue, Car.CanMove));
        // The early release must not use up the launch: a fresh driver can still pull and reach
        // Perfect.
        Assert.Equal(QTEResult.Perfect, LaunchNow(new HeadlessDriver()).RPMResult);
    }

    [Fact]
    public void The_car_takes_off_in_the_frame_in_which_the_handle_is_let_go()
    {
        // Frames of 40 milliseconds make a delay of even one frame easy to feel, so the test uses
        // them.
        frameSeconds = 1.0 / 25.0;
        Begin();
        BringToLights();
        race.Run(() => Car.IsInStartQTE);

        race.Finger.Release();
        // Exactly one frame, because a launch that waited for the next one would still show a
        // speed of 0 here.
        RunFrames(1);

        Assert.True(Car.SpeedMetersPerSecond > 0f);
    }

    [Fact]
    public void A_new_press_begins_without_the_pull_of_the_last_one()
    {
        Begin();
        Car.VehicleConfig.AllowRedLighting = false;
        BringToLights();
        race.Finger.Release();
        RunFrames(2);
        // The finger comes down on the handle's own place, which is a pull of zero. Engine speed
        // after this can only be left over from the earlier pull.
        race.Finger.Press(race.Finger.HandlePlace);
        RunFrames(3);

        Assert.True(Input.RPMValue < 100f, $"The engine turns at {Input.RPMValue} although nobody pulls.");
    }

    /// <summary>
    /// The offsets are engine speeds relative to the shift prompt of first gear. The driver taps in
    /// the first frame at or above the mark, so the real value may lie slightly higher, and the
    /// cases leave room for that.
    /// </summary>
    [Theory]
    [InlineData("where the window has just opened", -440f, QTEResult.Early)]
    [InlineData("a bit early", -250f, QTEResult.Good)]
    [InlineData("in the middle", 0f, QTEResult.Perfect)]
    [InlineData("a bit late", 220f, QTEResult.Good)]
    [InlineData("late", 390f, QTEResult.Late)]
    [InlineData("long after", 700f, QTEResult.Missed)]
    public void Taps_are_graded_by_the_engine_speed_that_the_player_saw(string moment, float off, QTEResult expected)
    {
        // At 25 frames a second the engine speed climbs further between two frames, so grading by
        // a later frame's value would show up here first.
        foreach (var framesPerSecond in (double[])[60.0, 25.0])
        {
            frameSeconds = 1.0 / framesPerSecond;
            var (seen, shift) = (0f, (ShiftData?)null);
            var driver = new HeadlessDriver
            {
                Shifts = car =>
                {
                    // Overwritten each time the driver asks, so it ends as the engine speed at
                    // which the driver chose to tap. It is later compared with RPMBefore.
                    seen = car.CurrentRPM;
                    return seen >= car.VehicleConfig.GetGearBehavior(1).ShiftPromptRPM + off;
                },
            };
            Launch(driver);
            // Keeps the first shift and ignores further ones. The handler is added after Launch
            // because Launch begins the race anew.
            Car.Shifted += data => shift ??= data;
            race.Run(() => shift is not null, driver);

            Assert.True(expected == shift!.Quality, $"Tapped {moment}, at {framesPerSecond} frames a second: {shift.Quality}.");
            Assert.Equal(seen, shift.RPMBefore);
        }
    }

    [Fact]
    public void Only_taps_beside_the_controls_shift()
    {
        Launch(new HeadlessDriver());
        // No driver is passed, so nobody taps and the car is still in first gear when it asks for
        // a shift.
        race.Run(() => Car.ShouldShift);
        var camera = test.World.Scenes.Find<PDLX.Gameplay.Hud.RacingGameUI>()!.CameraButton.Rect.Position;

        // The first tap lands on the camera button and must leave the gear alone; the second, in
        // the middle of the screen, shows that a shift was possible all along.
        Tap(new Vector2(camera.X, camera.Y));
        Assert.Equal(1, Car.CurrentGear);

        Tap(race.Finger.ScreenSize / 2f);
        Assert.Equal(2, Car.CurrentGear);
    }

    private void Begin() => race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 12f });

    /// <summary>
    /// Returns as soon as the race is LaunchReady. The driver ends with this method, so from here
    /// on the tests move the finger themselves.
    /// </summary>
    private void BringToLights()
    {
        var driver = new HeadlessDriver();
        race.Run(() => race.Race.CurrentRaceState == RaceState.LaunchReady, driver);
    }

    private LaunchData Launch(HeadlessDriver driver)
    {
        Begin();
        return LaunchNow(driver);
    }

    /// <summary>
    /// Needs a race that has begun but not launched. It listens before running, since Launched
    /// could otherwise be raised unnoticed, and runs until the data arrives.
    /// </summary>
    private LaunchData LaunchNow(HeadlessDriver driver)
    {
        var launch = (LaunchData?)null;
        Car.Launched += data => launch = data;
        race.Run(() => launch is not null, driver);
        return launch!;
    }

    /// <summary>
    /// Press and release each get a frame of their own, so that the game can see both.
    /// </summary>
    private void Tap(Vector2 place)
    {
        race.Finger.Press(place);
        RunFrames(1);
        race.Finger.Release();
        RunFrames(1);
    }

    /// <summary>
    /// Counts by the world's own clock, with no driver, so that the finger stays as the test left
    /// it.
    /// </summary>
    private void RunFrames(int count)
    {
        var end = test.World.Clock.FrameCount + count;
        race.Run(() => test.World.Clock.FrameCount >= end);
    }
}
