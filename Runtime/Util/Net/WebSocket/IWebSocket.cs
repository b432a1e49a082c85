using Engine.Json;

namespace Lattix.Util.Net.WebSocket;

/// <summary>The connection to the real-time service. It knows the envelopes, but nothing of the modules.</summary>
public interface IWebSocket
{
    /// <typeparam name="TContent">A map; a configuration may be missing.</typeparam>
    delegate void MessageReceivedAction<in TContent>(string moduleID, TContent content);

    event Action? Connected;

    event MessageReceivedAction<JsonMap>? MessageReceived;

    event MessageReceivedAction<JsonMap?>? ConfigReceived;

    /// <summary>Raised when the server asks to connect again; the argument is its reason.</summary>
    event Action<string>? ReconnectPrompted;

    event Action? AuthenticationSuccessful;

    /// <summary>With one of <see cref="LumiskErrorCodes"/>.</summary>
    event Action<int>? ErrorReceived;

    bool IsConnected { get; }

    bool IsConnecting { get; }

    /// <summary>Opens a new connection in place of the current one.</summary>
    void Connect(bool cancelReconnectAttempt, bool appLaunch);

    /// <summary>The per-frame work: raises the events of what has arrived, and reconnects after a loss.</summary>
    void UpdateWebSocket();

    /// <returns>Whether the envelope was sent; the server confirms with <see cref="AuthenticationSuccessful"/>.</returns>
    Task<bool> AuthenticateAsync(string? token, JsonMap userData);

    /// <summary>A closed socket drops the message.</summary>
    Task SendMessageAsync(string moduleID, JsonMap message);

    /// <summary>Stays closed until the next <see cref="Connect"/>.</summary>
    Task CloseAsync();
}
