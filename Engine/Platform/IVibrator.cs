namespace Engine.Platform;

/// <summary>The motor that shakes the device or what the player holds. Strengths reach from 1 to 255.</summary>
public interface IVibrator
{
    /// <summary>Stands for the device's own strength.</summary>
    const int DefaultAmplitude = -1;

    /// <summary>Takes strengths; older motors are just switched on and off.</summary>
    bool HasEffects { get; }

    /// <summary>Really runs at each strength.</summary>
    bool HasAmplitudeControl { get; }

    void Vibrate(long milliseconds, int amplitude = DefaultAmplitude);

    /// <summary>Plays a pattern instead of whatever is playing.</summary>
    /// <param name="timings">Milliseconds; without amplitudes off and on take turns.</param>
    /// <param name="amplitudes">One for each timing, 0 for off; or none at all.</param>
    /// <param name="repeat">Where the pattern begins again when it is over; -1 plays it once.</param>
    void Vibrate(ReadOnlySpan<long> timings, ReadOnlySpan<int> amplitudes, int repeat);

    void Cancel();
}
