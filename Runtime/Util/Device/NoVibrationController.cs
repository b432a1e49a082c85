/*
 * Turns requests into one pulse of fixed length on the platform's vibrator; timings, repeats and
 * amplitudes have no effect. IsVibrating is only a flag: StartContinuous sets it and Cancel clears
 * it, neither waiting for nor stopping the pulse.
 */
using Engine.Platform;

namespace Lattix.Util.Device;

/// <summary>A fallback that plays the same short vibration for every request.</summary>
public sealed class NoVibrationController : IVibrationController
{
    private const long StandardVibrationMs = 400;

    private readonly IVibrator? vibrator = World.Current.Platform.Vibrator;

    public bool IsVibrating { get; private set; }

    public bool IsSupported => vibrator is not null;

    public bool HasAmplitudeControl => false;

    public void Vibrate(long milliseconds)
    {
        // Zero and negative durations are dropped, while 1 and 5000 both give a pulse of 400 ms.
        if (milliseconds > 0)
            vibrator?.Vibrate(StandardVibrationMs);
    }

    public void Vibrate(long milliseconds, int amplitude) => Vibrate(milliseconds);

    public void VibratePattern(long[]? timings, int repeat) => vibrator?.Vibrate(StandardVibrationMs);

    public void VibratePattern(long[]? timings, int[]? amplitudes, int repeat) => vibrator?.Vibrate(StandardVibrationMs);

    public void StartContinuous(long onDurationMs, long offDurationMs, int amplitude)
    {
        vibrator?.Vibrate(StandardVibrationMs);
        // Without a vibrator the flag stays false.
        IsVibrating = IsSupported;
    }

    public void UpdateContinuousAmplitude(int amplitude) { }

    public void Cancel() => IsVibrating = false;
}
