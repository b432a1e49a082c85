namespace Lattix.Util.Device;

/// <summary>Vibrates the device. Amplitudes run from 1 to 255 and times are milliseconds. Without a motor nothing happens.</summary>
public interface IVibrationController
{
    /// <summary>True from the start of a continuous vibration until it is cancelled.</summary>
    bool IsVibrating { get; }

    bool IsSupported { get; }

    bool HasAmplitudeControl { get; }

    void Vibrate(long milliseconds);

    void Vibrate(long milliseconds, int amplitude);

    /// <param name="timings">Off and on take turns, off first.</param>
    /// <param name="repeat">Where the pattern begins again when it is over; -1 plays it once.</param>
    void VibratePattern(long[]? timings, int repeat);

    /// <inheritdoc cref="VibratePattern(long[], int)"/>
    /// <param name="timings">How long each strength lasts.</param>
    /// <param name="amplitudes">One for each timing.</param>
    void VibratePattern(long[]? timings, int[]? amplitudes, int repeat);

    /// <summary>Switches on and off until it is cancelled.</summary>
    /// <param name="amplitude">Below 0 for the device's own strength.</param>
    void StartContinuous(long onDurationMs, long offDurationMs, int amplitude);

    /// <summary>May be called in every frame; the motor follows as fast as it can.</summary>
    void UpdateContinuousAmplitude(int amplitude);

    void Cancel();
}
