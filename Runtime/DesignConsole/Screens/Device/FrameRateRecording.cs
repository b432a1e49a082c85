using Lattix.Util.Diagnostics;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Averages the frame rate while the developer plays, across scenes and with the console closed.</summary>
internal sealed class FrameRateRecording
{
    private RollingFrameRateRecorder? recorder;

    /// <summary>Raised while <see cref="Summary"/> still holds the result.</summary>
    public event Action? Stopping;

    /// <summary>Null when nothing is being recorded.</summary>
    public string? Summary => recorder?.GetAverageFPSString();

    /// <summary>Discards a recording that is still running.</summary>
    /// <param name="isTimed">Shows a countdown, and stops at its end.</param>
    public void Begin(bool isTimed)
    {
        Discard();
        Log.D("Rolling FPS Recorder: Recording Started");
        var owner = World.Current.Scenes.Persistent.CreateUi("Rolling Frame Rate Recorder");
        recorder = owner.AddComponent<RollingFrameRateRecorder>();
        if (isTimed)
            Timer.AddTo(owner).OnCompletion += Stop;
    }

    public void Stop()
    {
        if (recorder is null)
            return;

        Log.D("Rolling FPS Recorder: Recording Stopped");
        Stopping?.Invoke();
        Discard();
    }

    private void Discard()
    {
        if (recorder.IsAlive())
        {
            // It lives until the frame ends, and its countdown must not stop the next recording.
            recorder.SceneObject.Discard();
        }

        recorder = null;
    }
}
