/*
 * Stands in for the real socket by passing operations to replaceable delegates, which by default
 * succeed without doing anything. Connect only runs its delegate, so the user calls
 * TriggerConnected or sets IsConnected to simulate an open connection.
 */
using Engine.Json;

namespace Lattix.Util.Net.WebSocket;

/// <summary>A socket without a network: its user decides what the operations do, and raises the events by hand.</summary>
public sealed class TestWebSocket : IWebSocket
{
    public event Action? Connected;

    public event IWebSocket.MessageReceivedAction<JsonMap>? MessageReceived;

    public event IWebSocket.MessageReceivedAction<JsonMap?>? ConfigReceived;

    public event Action<string>? ReconnectPrompted;

    public event Action? AuthenticationSuccessful;

    public event Action<int>? ErrorReceived
    {
        // Handlers are discarded, since this socket raises no errors.
        add { }
        remove { }
    }

    public bool IsConnected { get; set; }

    public bool IsConnecting => false;

    public Action ConnectAction { get; set; } = static () => { };

    public Func<string?, JsonMap, Task<bool>> AuthenticateAction { get; set; } = static (_, _) => Task.FromResult(true);

    public Func<string, JsonMap, Task> SendMessageAction { get; set; } = static (_, _) => Task.CompletedTask;

    public Func<Task> CloseAction { get; set; } = static () => Task.CompletedTask;

    public void Connect(bool cancelReconnectAttempt, bool appLaunch) => ConnectAction();

    public void UpdateWebSocket() { }

    public Task<bool> AuthenticateAsync(string? token, JsonMap userData) => AuthenticateAction(token, userData);

    public Task SendMessageAsync(string moduleID, JsonMap message) => SendMessageAction(moduleID, message);

    public Task CloseAsync()
    {
        // Set before the delegate runs, so that the delegate and whoever awaits it already see a
        // closed socket.
        IsConnected = false;
        return CloseAction();
    }

    public void TriggerConnected()
    {
        // Must precede the event: LumiskWebSocketClient flushes its queue in its handler, and with
        // IsConnected still false it would queue the messages again instead of sending them.
        IsConnected = true;
        Connected?.Invoke();
    }

    public void TriggerMessageReceived(string moduleID, JsonMap message) => MessageReceived?.Invoke(moduleID, message);

    public void TriggerConfigReceived(string moduleID, JsonMap? config) => ConfigReceived?.Invoke(moduleID, config);

    public void TriggerReconnectPrompted(string reason) => ReconnectPrompted?.Invoke(reason);

    public void TriggerAuthenticationSuccessful() => AuthenticationSuccessful?.Invoke();
}
