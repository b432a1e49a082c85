namespace Engine.Platform;

/// <summary>The vibration motor of the device or controller. Amplitudes run from 1 to 255.</summary>
public interface IVibrator
{
    /// <summary>Selects the device's default amplitude.</summary>
    const int DefaultAmplitude = -1;

    /// <summary>True when the motor accepts amplitudes; older ones only switch on and off.</summary>
    bool HasEffects { get; }

    /// <summary>True when the motor really varies its amplitude.</summary>
    bool HasAmplitudeControl { get; }

    void Vibrate(long milliseconds, int amplitude = DefaultAmplitude);

    /// <summary>Plays a pattern instead of whatever is playing.</summary>
    /// <param name="timings">Milliseconds; without amplitudes off and on take turns.</param>
    /// <param name="amplitudes">One for each timing, 0 for off; or none at all.</param>
    /// <param name="repeat">Where the pattern begins again when it is over; -1 plays it once.</param>
    void Vibrate(ReadOnlySpan<long> timings, ReadOnlySpan<int> amplitudes, int repeat);

    void Cancel();
}
