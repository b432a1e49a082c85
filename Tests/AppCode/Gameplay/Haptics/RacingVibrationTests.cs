/*
 * Runs a race without a display and checks the amplitude that the game asks of the vibration motor
 * at each stage from set-up to finish. The nested Motor stands in for the device: it is registered
 * with the race's services before Begin and remembers the last state that it was told. The tests
 * move the race on with Run or Drive and then read Motor. The multipliers are static state, so
 * Dispose clears them.
 */
using Lattix.Util.Device;
using PDLX.Gameplay.Haptics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.AppCode.Gameplay.Haptics;

public sealed class RacingVibrationTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Motor motor = new();
    private readonly HeadlessRace race;

    public RacingVibrationTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Services.AddInstance<IVibrationController>(motor);
        race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.Bot });
        test.AdvanceFrames(2);
    }

    public void Dispose()
    {
        RacingVibrationMultipliers.ClearAll();
        test.Dispose();
    }

    [Fact]
    public void The_device_shakes_with_the_engine_until_the_finish()
    {
        Assert.Equal((true, 40), (motor.IsVibrating, motor.Amplitude));

        var driver = new HeadlessDriver();
        race.Run(() => race.Race.CurrentRaceState == RacingGameManager.RaceState.LaunchReady, driver);
        Assert.InRange(motor.Amplitude, 250, 300);

        race.Run(() => race.Race.PlayerHumanCar!.CanMove, driver);
        // The car may move from this moment on; one more frame passes before the amplitude is
        // read, so that the controller can react to it.
        test.AdvanceFrames(1);
        Assert.InRange(motor.Amplitude, 40, 60);

        race.Run(() => race.Race.PlayerHumanCar!.ShouldShift, driver);
        Assert.InRange(motor.Amplitude, 160, 200);

        race.Drive(driver);
        Assert.False(motor.IsVibrating);
    }

    [Fact]
    public void A_pause_stops_it_at_once()
    {
        race.Run(() => race.Race.PlayerHumanCar!.CanMove, new HeadlessDriver());

        race.Hub.RequestPause();
        Assert.False(motor.IsVibrating);
        test.AdvanceFrames(2);
        Assert.False(motor.IsVibrating);

        // No frame is advanced after this call, so the vibration has to come back within the call
        // itself.
        race.Hub.SetPaused(false);
        Assert.True(motor.IsVibrating);
    }

    /// <summary>
    /// Halves go to the even neighbour: 41 × 0.5 = 20.5 gives 20, while 43 × 0.5 = 21.5 gives 22.
    /// Truncating or rounding halves up would break one of the two rows.
    /// </summary>
    [Theory]
    [InlineData(41, 20)]
    [InlineData(43, 22)]
    public void Slow_motion_weakens_it(int amplitude, int expected)
    {
        RacingVibrationMultipliers.Set("slow", 0.5f);

        Assert.Equal(expected, RacingVibration.ApplyVibrationMultipliers(amplitude));
    }

    private sealed class Motor : IVibrationController
    {
        public bool IsVibrating { get; private set; }

        public int Amplitude { get; private set; }

        public bool IsSupported => true;

        public bool HasAmplitudeControl => true;

        /// <summary>
        /// The single pulses and patterns throw, so a race that used them in place of the
        /// continuous vibration would fail its test.
        /// </summary>
        public void Vibrate(long milliseconds) => throw new NotSupportedException();

        public void Vibrate(long milliseconds, int amplitude) => throw new NotSupportedException();

        public void VibratePattern(long[]? timings, int repeat) => throw new NotSupportedException();

        public void VibratePattern(long[]? timings, int[]? amplitudes, int repeat) => throw new NotSupportedException();

        public void StartContinuous(long onDurationMs, long offDurationMs, int amplitude) => (IsVibrating, Amplitude) = (true, amplitude);

        public void UpdateContinuousAmplitude(int amplitude) => Amplitude = amplitude;

        /// <summary>
        /// Amplitude keeps its last value here, so only IsVibrating tells whether the motor has
        /// stopped.
        /// </summary>
        public void Cancel() => IsVibrating = false;
    }
}
