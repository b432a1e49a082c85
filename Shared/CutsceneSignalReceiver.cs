namespace PDLX.Shared;

/// <summary>Forwards the signals of the intro's timelines.</summary>
public sealed class CutsceneSignalReceiver : Component
{
    public event Action<string>? SignalReceived;

    public void ReceiveSignal(string signalName) => SignalReceived?.Invoke(signalName);
}
