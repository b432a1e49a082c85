/*
 * Keeps one connection to the server going, replaces it when it is lost, and sends envelopes over
 * it. UpdateWebSocket has to be called regularly: it dispatches received frames, notices a lost
 * connection and starts the next attempt once the waiting time is over. The fields connection and
 * lostAt together hold the state: a set lostAt means that the connection is already disposed and a
 * reconnect is pending. CloseAsync clears both, after which only a call of Connect brings the
 * socket back.
 */
using System.Net.WebSockets;
using Engine.Json;
using Engine.Platform;
using Lattix.Saving.Serialization;
using Lattix.Util.Device;

namespace Lattix.Util.Net.WebSocket;

/// <inheritdoc cref="IWebSocket"/>
[SuppressMessage("Design", "CA1001", Justification = "It lives as long as the process; CloseAsync releases the connection.")]
public sealed partial class LumiskWebSocket(LumiskHandshake handshake) : IWebSocket
{
    public const string AuthenticateAction = "authenticate";
    public const string SendMessageAction = "sendMessage";

    public static readonly TimeSpan ReconnectAttemptFrequency = TimeSpan.FromSeconds(10);

    /// <summary>Null before the first connect and after a close, when nothing reconnects.</summary>
    private WebSocketConnection? connection;

    /// <summary>The timestamp at which the connection was found closed, while an automatic reconnect waits.</summary>
    private long? lostAt;

    public event Action? Connected;

    public Uri URL => handshake.URL;

    /// <summary>
    /// Losing the internet makes this false even while the connection still counts as open, and
    /// UpdateWebSocket then drops that connection and schedules a reconnect.
    /// </summary>
    public bool IsConnected => connection?.State == WebSocketState.Open && IsInternetReachable;

    public bool IsConnecting => connection?.State == WebSocketState.Connecting;

    private static bool IsInternetReachable => ApplicationUtils.InternetReachability != Reachability.NotReachable;

    public void Connect(bool cancelReconnectAttempt, bool appLaunch)
    {
        // Disposing raises no event, so the replaced connection does not report a close.
        connection?.Dispose();
        if (cancelReconnectAttempt && lostAt is not null)
        {
            SocketLog.Write("Canceling in-progress reconnect attempt because we just started a new connect attempt");
            CancelReconnect();
        }

        var headers = handshake.CreateHeaders(appLaunch);
        connection = new WebSocketConnection();
        // The handlers are attached before ConnectAsync starts, so that neither an early failure
        // nor the opening goes unnoticed.
        connection.Opened += OnOpened;
        connection.Failed += static error => SocketLog.Warn(new LumiskException($"WebSocket error: {error}"));
        connection.Closed += static code => SocketLog.Write($"Connection closed. Code: {code}");
        connection.FrameReceived += ReceiveContent;
        SocketLog.Write("WebSocket connect attempt.");
        AsyncUtil.FireAndForget(connection.ConnectAsync(URL, headers));
    }

    public void UpdateWebSocket()
    {
        if (lostAt is { } lost)
        {
            if (World.Time.GetElapsedTime(lost) < ReconnectAttemptFrequency)
                return;

            // Cleared before connecting, or the next update would start yet another attempt. If
            // this attempt fails, the connection ends up closed, the last branch sets lostAt again
            // and another 10 seconds pass.
            lostAt = null;
            Connect(cancelReconnectAttempt: false, appLaunch: false);
            SocketLog.Write("Successfully completed reconnect attempt");
        }
        else if (IsConnected)
        {
            connection!.Dispatch();
        }
        else if (connection is not null && !IsConnecting)
        {
            // Also reached after a failed attempt. While connecting, no branch applies and the
            // update does nothing.
            SocketLog.Write("Connection closed. Attempting reconnect shortly.");
            connection.Dispose();
            lostAt = World.Time.GetTimestamp();
        }
    }

    /// <summary>
    /// True means only that the request was sent. The server's verdict arrives later, as
    /// AuthenticationSuccessful or as an error. False covers both a closed connection and a failed
    /// send.
    /// </summary>
    public async Task<bool> AuthenticateAsync(string? token, JsonMap userData)
    {
        try
        {
            return await SendContentAsync(AuthenticateAction, new AuthenticateMessageContent { token = token, userData = userData });
        }
        catch (Exception failure)
        {
            SocketLog.Warn(failure);
            return false;
        }
    }

    /// <summary>
    /// Without a connection this completes normally and sends nothing, so callers check IsConnected
    /// first. A send that fails throws.
    /// </summary>
    public Task SendMessageAsync(string moduleID, JsonMap message) =>
        SendContentAsync(SendMessageAction, new SendMessageContent { moduleId = moduleID, message = message });

    public async Task CloseAsync()
    {
        CancelReconnect();
        var closing = connection;
        // Cleared before the await: an update in the meantime finds no connection to replace, and
        // a Connect in the meantime creates one that this close does not touch.
        connection = null;
        try
        {
            await (closing?.CloseAsync() ?? Task.CompletedTask);
        }
        catch (Exception failure)
        {
            SocketLog.Write($"Exception when trying to close WebSocket connection: {failure}");
        }
    }

    private async Task<bool> SendContentAsync(string action, object content)
    {
        if (!IsConnected)
        {
            SocketLog.Write($"Not sending {action} message because WebSocket connection was closed");
            return false;
        }

        var envelope = new WebSocketMessage { action = action, content = ReflectionSerializer.SerializeToDictionary(content) };
        await connection!.SendAsync(ReflectionSerializer.SerializeToJSON(envelope));
        return true;
    }

    private void OnOpened()
    {
        SocketLog.Write($"Connection open. Websocket state: {connection?.State}.");
        Connected?.Invoke();
    }

    private void CancelReconnect()
    {
        if (lostAt is not null)
            SocketLog.Write("Reconnect task canceled");
        lostAt = null;
    }
}
