using Engine.Json;

namespace Lattix.Util.Net.WebSocket;

/// <summary>Owns the connection to the real-time service and routes its traffic to one messenger per module.</summary>
public interface ILumiskWebSocketClient
{
    /// <summary>The server reported one of <see cref="LumiskErrorCodes"/>.</summary>
    event Action<int>? ErrorReceived;

    event Action? LumiskConnected;

    /// <summary>Connects, and from then on follows pause, resume, shutdown and reloads of the save data. Call it once.</summary>
    void Initialize();

    /// <summary>Does nothing while connected or connecting.</summary>
    void Connect(bool appLaunch = false);

    /// <param name="pausing">Lets the next resume connect again.</param>
    /// <param name="clearQueue">Drops the messages that wait to be sent.</param>
    Task DisconnectAsync(bool pausing, bool clearQueue, string reason);

    void Reconnect(string reason);

    /// <summary>The per-frame work: delivers what has arrived, reconnects and authenticates.</summary>
    void UpdateWebSocket();

    /// <summary>The first messenger of a module stays.</summary>
    void RegisterMessenger(IWebSocketMessenger messenger);

    void UnRegisterMessenger(IWebSocketMessenger messenger);

    /// <summary>Sends at once while connected, and queues the message otherwise.</summary>
    /// <param name="waitForAuthenticationIfQueueing">A queued message waits for the server to confirm the authentication.</param>
    Task SendMessageAsync(IWebSocketMessenger messenger, JsonMap message, bool waitForAuthenticationIfQueueing);
}
