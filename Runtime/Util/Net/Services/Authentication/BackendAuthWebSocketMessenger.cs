using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Util.Net.Services.Authentication;

/// <summary>Receives the signed-in player's user key.</summary>
public sealed class BackendAuthWebSocketMessenger : IWebSocketMessenger
{
    public const string ModuleID = "auth";

    public event Action<string?>? UserKeyReceived;

    public string MessengerID => ModuleID;

    public void MessageReceived(JsonMap message) => SocketLog.WriteMessage(message);

    public void ConfigReceived(JsonMap? config)
    {
        var key = config.GetStringValue("userKey", "");

        // The log travels with support requests, so the key itself stays out of it.
        SocketLog.Write($"Received user key: {(string.IsNullOrEmpty(key) ? "none" : "(hidden)")}");
        UserKeyReceived?.Invoke(key);
    }
}
