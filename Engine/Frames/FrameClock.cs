namespace Engine.Frames;

/// <summary>
/// The clocks of the game, all in seconds since the start and with one origin. Inside a fixed step <see cref="Time"/> and
/// <see cref="DeltaTime"/> are those of the step.
/// </summary>
public sealed class FrameClock
{
    private double timeScale = 1.0;
    private bool isInFixedStep;
    private double time;
    private double deltaTime;

    /// <summary>Scaled game time.</summary>
    public double Time => isInFixedStep ? FixedTime : time;

    public float DeltaTime => (float)(isInFixedStep ? FixedDeltaTime : deltaTime);

    public double UnscaledTime { get; private set; }

    public float UnscaledDeltaTime { get; private set; }

    /// <summary>The time at the start of the running or next fixed step.</summary>
    public double FixedTime { get; private set; }

    public double FixedDeltaTime { get; set; } = 0.02;

    /// <summary>Longer frames are clamped to this, so that a stall of the process does not make the game jump.</summary>
    public double LongestFrameSeconds { get; set; } = 1.0 / 3.0;

    /// <summary>Real time, unaffected by the clamp on long frames.</summary>
    public double RealTimeSinceStart { get; private set; }

    public long FrameCount { get; private set; }

    /// <summary>The interpolation factor between the last two fixed steps, 0 to 1.</summary>
    public float FixedStepFraction => (float)Math.Clamp((time - FixedTime) / FixedDeltaTime, 0.0, 1.0);

    /// <summary>The speed of scaled time; 0 stops it while frames keep running.</summary>
    public double TimeScale
    {
        get => timeScale;
        set => timeScale = Math.Clamp(value, 0.0, 100.0);
    }

    internal void BeginFrame(double elapsedSeconds)
    {
        RealTimeSinceStart += elapsedSeconds;
        var seconds = Math.Min(elapsedSeconds, LongestFrameSeconds);
        UnscaledDeltaTime = (float)seconds;
        UnscaledTime += seconds;
        deltaTime = seconds * timeScale;
        time += deltaTime;
        FrameCount++;
    }

    /// <summary>Begins the next fixed step when one is due.</summary>
    internal bool TryBeginFixedStep()
    {
        // The tolerance keeps frames of exactly one step from drifting between no step and two.
        isInFixedStep = FixedTime + FixedDeltaTime <= time + 1e-9;
        return isInFixedStep;
    }

    internal void EndFixedStep()
    {
        FixedTime += FixedDeltaTime;
        isInFixedStep = false;
    }
}
