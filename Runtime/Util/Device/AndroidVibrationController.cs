/*
 * Turns requests for single pulses, patterns and continuous vibration into calls on the platform's
 * vibrator. Each public method that starts something picks timings and strength and ends in one of
 * the two Play overloads, which drop empty requests and log exceptions. StartContinuous fills the
 * shared timing array, and UpdateContinuousAmplitude then submits the same timings again with
 * another strength, until Cancel clears IsVibrating.
 */
using Engine.Platform;

namespace Lattix.Util.Device;

/// <summary>Drives the device's vibration motor. Failures are logged and never thrown.</summary>
public sealed class AndroidVibrationController : IVibrationController
{
    /// <summary>
    /// Less time than this since the last restart drops a strength update. With frames of about
    /// 16.7 ms, the next frame's update is dropped and the one after it, at 33 ms, goes through.
    /// </summary>
    private const double MinRestartIntervalSec = 0.02;
    private const int HighestAmplitude = 255;

    /// <summary>What plays when a continuous vibration is asked for without any length.</summary>
    private const long DefaultPulseMs = 20;

    private const long ShortestPulseOfOldMotorsMs = 10;

    private readonly IVibrator? vibrator = World.Current.Platform.Vibrator;

    // Off, on, off. Kept because the strength changes in nearly every frame of a race.
    private readonly long[] continuousTimings = new long[3];
    /// <summary>
    /// Indexes 0 and 2 are the off phases and stay 0; only index 1 is ever written.
    /// </summary>
    private readonly int[] continuousAmplitudes = new int[3];
    private double lastRestart;

    public bool IsVibrating { get; private set; }

    public bool IsSupported => vibrator is not null;

    public bool HasAmplitudeControl => HasEffects && vibrator!.HasAmplitudeControl;

    private bool HasEffects => vibrator is { HasEffects: true };

    public void Vibrate(long milliseconds) => Play("Vibrate", milliseconds, IVibrator.DefaultAmplitude);

    /// <summary>
    /// With effects, 0 becomes 1 and 300 becomes 255.
    /// </summary>
    public void Vibrate(long milliseconds, int amplitude) =>
        Play("Vibrate(amplitude)", milliseconds, HasEffects ? Math.Clamp(amplitude, 1, HighestAmplitude) : IVibrator.DefaultAmplitude);

    public void VibratePattern(long[]? timings, int repeat) => Play("VibratePattern", timings, [], repeat);

    /// <summary>
    /// Amplitudes count only if there is one for each timing; otherwise the pattern plays without
    /// them. Null timings become an empty span, which Play ignores.
    /// </summary>
    public void VibratePattern(long[]? timings, int[]? amplitudes, int repeat) =>
        Play("VibratePattern(amplitudes)", timings, HasEffects && amplitudes?.Length == timings?.Length ? amplitudes : [], repeat);

    public void StartContinuous(long onDurationMs, long offDurationMs, int amplitude)
    {
        if (!IsSupported)
            return;

        IsVibrating = true;
        // Lets the first strength update through without waiting for the interval.
        lastRestart = 0.0;
        if (onDurationMs < 1 && offDurationMs < 1)
            onDurationMs = DefaultPulseMs;
        // Applies to both phases, so 0 on and 0 off becomes 20 on and 0 off with effects, but 20
        // on and 10 off without.
        var shortest = HasEffects ? 0L : ShortestPulseOfOldMotorsMs;
        continuousTimings[1] = Math.Max(shortest, onDurationMs);
        continuousTimings[2] = Math.Max(shortest, offDurationMs);
        PlayContinuous("StartContinuous", amplitude < 0 ? IVibrator.DefaultAmplitude : Math.Clamp(amplitude, 1, HighestAmplitude));
    }

    public void UpdateContinuousAmplitude(int amplitude)
    {
        var now = World.Current.Clock.UnscaledTime;
        if (!IsVibrating || !HasEffects || now - lastRestart < MinRestartIntervalSec)
            return;

        lastRestart = now;
        // Unlike in StartContinuous, a negative amplitude doesn't select the device's own strength
        // here; it becomes 1.
        PlayContinuous("UpdateContinuousAmplitude", Math.Clamp(amplitude, 1, HighestAmplitude));
    }

    public void Cancel()
    {
        // Cleared before the motor is asked, so that later updates don't restart the pattern even
        // if the call throws.
        IsVibrating = false;
        try
        {
            vibrator?.Cancel();
        }
        catch (Exception)
        {
            // A failure to stop the motor cannot be handled.
        }
    }

    private void PlayContinuous(string operation, int amplitude)
    {
        continuousAmplitudes[1] = amplitude;
        // Repeating from index 1 leaves out the leading off phase, so on and off alternate until
        // cancelled.
        Play(operation, continuousTimings, HasEffects ? continuousAmplitudes : [], repeat: 1);
    }

    private void Play(string operation, long milliseconds, int amplitude)
    {
        if (milliseconds <= 0)
            return;

        try
        {
            vibrator?.Vibrate(milliseconds, amplitude);
        }
        catch (Exception failure)
        {
            Report(operation, failure);
        }
    }

    private void Play(string operation, ReadOnlySpan<long> timings, ReadOnlySpan<int> amplitudes, int repeat)
    {
        if (timings.IsEmpty)
            return;

        try
        {
            vibrator?.Vibrate(timings, amplitudes, repeat);
        }
        catch (Exception failure)
        {
            Report(operation, failure);
        }
    }

    private static void Report(string operation, Exception failure) =>
        EngineLog.Warning($"{nameof(AndroidVibrationController)}.{operation} failed: {failure.Message}");
}
