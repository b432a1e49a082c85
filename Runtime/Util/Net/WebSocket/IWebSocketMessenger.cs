using Engine.Json;

namespace Lattix.Util.Net.WebSocket;

/// <summary>Handles the traffic of one module of the real-time service, on the main thread.</summary>
public interface IWebSocketMessenger
{
    /// <summary>The module's id, in lower case.</summary>
    string MessengerID { get; }

    void MessageReceived(JsonMap message);

    /// <param name="config">Null counts as empty.</param>
    void ConfigReceived(JsonMap? config);
}
