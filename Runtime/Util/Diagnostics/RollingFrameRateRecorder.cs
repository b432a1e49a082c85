namespace Lattix.Util.Diagnostics;

/// <summary>Counts frames and their rates until somebody asks for the average.</summary>
public sealed class RollingFrameRateRecorder : Component
{
    private float totalFrameRate;
    private int totalFramesCounted;

    /// <summary>Raised with the duration of every frame, in seconds.</summary>
    public event Action<float>? FrameCounted;

    public float TotalFramesCounted => totalFramesCounted;

    /// <summary>The mean of all frames' own rates.</summary>
    public float GetAverageFPS() => totalFrameRate / totalFramesCounted;

    public string GetAverageFPSString() => $"Rolling FPS Recorder: {totalFramesCounted} frames counted, {GetAverageFPS()} avg fps";

    public void ResetRecording()
    {
        totalFrameRate = 0f;
        totalFramesCounted = 0;
    }

    protected override void Update()
    {
        // A frame without a length has no rate.
        if (Clock.UnscaledDeltaTime <= 0f)
            return;

        totalFramesCounted++;
        totalFrameRate += 1f / Clock.UnscaledDeltaTime;
        FrameCounted?.Invoke(Clock.UnscaledDeltaTime);
    }
}
