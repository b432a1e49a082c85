using Engine.Platform;
using Lattix.Util.Device;

namespace Tests.Runtime.Util.Device;

public sealed class VibrationControllerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Motor motor = new();
    private readonly AndroidVibrationController controller;

    public VibrationControllerTests()
    {
        ((HeadlessPlatform)test.World.Platform).Vibrator = motor;
        controller = new AndroidVibrationController();
    }

    [Fact]
    public void Strengths_are_kept_within_what_motors_know()
    {
        controller.Vibrate(0, 100);
        controller.Vibrate(300, 1000);
        controller.Vibrate(300, 0);
        controller.VibratePattern([0, 10, 20], [0, 50], -1);
        controller.VibratePattern([], -1);
        motor.HasEffects = false;
        controller.Vibrate(300, 100);

        Assert.Equal(["300 at 255", "300 at 1", "0,10,20 at  from -1", "300 at -1"], motor.Played);
    }

    [Theory]
    [InlineData(true, 0, 0, 0, "0,20,0 at 0,1,0 from 1")]
    [InlineData(true, 15, 10, -5, "0,15,10 at 0,-1,0 from 1")]
    [InlineData(false, 5, 3, 100, "0,10,10 at  from 1")]
    public void A_continuous_vibration_suits_the_motor(bool hasEffects, long on, long off, int amplitude, string expected)
    {
        motor.HasEffects = hasEffects;

        controller.StartContinuous(on, off, amplitude);

        Assert.Equal([expected], motor.Played);
    }

    [Fact]
    public void A_continuous_vibration_follows_no_faster_than_motors_can()
    {
        test.Advance(1);
        controller.StartContinuous(15, 10, 40);
        for (var amplitude = 1; amplitude <= 4; amplitude++)
        {
            controller.UpdateContinuousAmplitude(amplitude);
            test.AdvanceFrames(1);
        }

        controller.Cancel();
        controller.UpdateContinuousAmplitude(9);

        Assert.Equal(["0,15,10 at 0,40,0 from 1", "0,15,10 at 0,1,0 from 1", "0,15,10 at 0,3,0 from 1", "cancel"], motor.Played);
        Assert.False(controller.IsVibrating);
    }

    [Fact]
    public void A_failing_or_missing_motor_bothers_nobody()
    {
        motor.Fails = true;
        controller.VibratePattern([1], [1], -1);
        controller.Cancel();
        Assert.Contains(test.LogLines, line => line.Text == "AndroidVibrationController.VibratePattern(amplitudes) failed: stuck");

        ((HeadlessPlatform)test.World.Platform).Vibrator = null;
        IVibrationController none = new AndroidVibrationController();
        none.StartContinuous(10, 10, 10);
        Assert.False(none.IsSupported || none.IsVibrating || none.HasAmplitudeControl);
    }

    public void Dispose() => test.Dispose();

    private sealed class Motor : IVibrator
    {
        public List<string> Played { get; } = [];

        public bool Fails { get; set; }

        public bool HasEffects { get; set; } = true;

        public bool HasAmplitudeControl => true;

        public void Vibrate(long milliseconds, int amplitude = IVibrator.DefaultAmplitude) => Play($"{milliseconds} at {amplitude}");

        public void Vibrate(ReadOnlySpan<long> timings, ReadOnlySpan<int> amplitudes, int repeat) =>
            Play($"{string.Join(',', timings.ToArray())} at {string.Join(',', amplitudes.ToArray())} from {repeat}");

        public void Cancel() => Play("cancel");

        private void Play(string what)
        {
            if (Fails)
                throw new InvalidOperationException("stuck");
            Played.Add(what);
        }
    }
}
