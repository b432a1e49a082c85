namespace Engine.Rendering;

/// <summary>The clocks as shaders see them.</summary>
public readonly struct ShaderClock(FrameClock clock)
{
    /// <summary>Single precision is too coarse for motion after a long run, so the clocks start over.</summary>
    private const double PeriodSeconds = 3600.0;

    /// <summary>Scaled, unscaled, fixed-step and real seconds.</summary>
    public Vector4 Time => new(Wrap(clock.Time), Wrap(clock.UnscaledTime), Wrap(clock.FixedTime), Wrap(clock.RealTimeSinceStart));

    /// <summary>The scaled, the unscaled and the fixed step, and the time scale.</summary>
    public Vector4 DeltaTime => new(clock.DeltaTime, clock.UnscaledDeltaTime, (float)clock.FixedDeltaTime, (float)clock.TimeScale);

    private static float Wrap(double seconds) => (float)(seconds % PeriodSeconds);
}
