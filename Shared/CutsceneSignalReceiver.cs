namespace PDLX.Shared;

/// <summary>Passes on what the timelines of the intro call out.</summary>
public sealed class CutsceneSignalReceiver : Component
{
    public event Action<string>? SignalReceived;

    public void ReceiveSignal(string signalName) => SignalReceived?.Invoke(signalName);
}
