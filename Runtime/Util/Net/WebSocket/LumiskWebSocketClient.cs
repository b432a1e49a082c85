/*
 * Connects the game's messengers with the socket: it routes incoming messages and configs by
 * module ID, queues outgoing messages that cannot be sent yet, and decides when to connect,
 * disconnect and authenticate. Initialize hooks up the events and makes the first connection; from
 * then on a component calls UpdateWebSocket in every frame. The queue is flushed in two steps,
 * first on connecting for messages that need no authentication, then on successful authentication
 * for the others. Reconnects run through DisconnectAsync and then Connect, which also share the
 * flag that OnResume consults.
 */
using Engine.Json;
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Json;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;

namespace Lattix.Util.Net.WebSocket;

/// <inheritdoc cref="ILumiskWebSocketClient"/>
public sealed class LumiskWebSocketClient(
    IWebSocket socket,
    ILumiskWebSocketConfiguration configuration,
    NotificationCenter notificationCenter,
    IAuthService authService,
    Skarnel skarnel,
    LumiskHandshake handshake
) : ILumiskWebSocketClient
{
    private readonly LumiskAuthenticator authenticator = new(socket, authService, handshake);
    private readonly Dictionary<string, IWebSocketMessenger> messengers = [];
    private readonly List<QueuedMessage> queue = [];
    /// <summary>
    /// Cleared by a disconnect that is not a pause, set again by Connect.
    /// </summary>
    private bool isAllowedToConnectAfterResume = true;

    public event Action<int>? ErrorReceived;

    public event Action? LumiskConnected;

    private bool Enabled => ApplicationUtils.IsApplicationPlaying && configuration.Enabled;

    /// <summary>
    /// Call it once, since a second call would attach the handlers and the component again. The
    /// handlers are in place before Connect, so that they catch the first events.
    /// </summary>
    public void Initialize()
    {
        if (!Enabled)
            return;

        SocketLog.Write("Initializing Lumisk");
        World.Current.Scenes.Persistent.Create("WebSocketBehaviour").AddComponent(new LumiskWebSocketBehaviour(this));

        socket.Connected += OnConnected;
        socket.MessageReceived += (moduleID, message) => FindMessenger(moduleID, "message")?.MessageReceived(message);
        socket.ConfigReceived += (moduleID, config) => FindMessenger(moduleID, "config")?.ConfigReceived(config);
        socket.ReconnectPrompted += Reconnect;
        socket.AuthenticationSuccessful += OnAuthenticationSuccessful;
        socket.ErrorReceived += OnErrorReceived;

        skarnel.OnShutdown += () => AsyncUtil.FireAndForget(DisconnectAsync(pausing: false, clearQueue: true, "shutdown"));
        // A pause keeps the queue and the permission to connect, so OnResume can carry on where it
        // stopped.
        skarnel.OnPause += () => AsyncUtil.FireAndForget(DisconnectAsync(pausing: true, clearQueue: false, "pausing"));
        skarnel.OnResume += OnResume;
        // The centre holds its observers weakly, so this registration does not keep the client
        // alive.
        notificationCenter.AddObserver(OnSaveDataReloaded, AbstractSaveManager.DataDidReloadNotification);

        Connect(appLaunch: true);
    }

    public void Connect(bool appLaunch = false)
    {
        // Set even when the method returns early, because asking for a connection also permits one
        // after a resume.
        isAllowedToConnectAfterResume = true;
        if (socket.IsConnected || socket.IsConnecting)
            return;

        SocketLog.Write("Connecting to Lumisk");
        socket.Connect(cancelReconnectAttempt: true, appLaunch);
    }

    public async Task DisconnectAsync(bool pausing, bool clearQueue, string reason)
    {
        SocketLog.Write(
            $"Closing Lumisk WebSocket connection. Reason: {reason}. Connected: {socket.IsConnected}. Connecting: {socket.IsConnecting}"
        );
        if (clearQueue)
            queue.Clear();
        // A pause leaves the flag as it is. After a disconnect for another reason, a following
        // pause and resume therefore do not reconnect.
        if (!pausing)
            isAllowedToConnectAfterResume = false;

        authenticator.Reset();
        if (socket.IsConnected || socket.IsConnecting)
            await socket.CloseAsync();
    }

    public void Reconnect(string reason)
    {
        SocketLog.Write($"Triggering WebSocket reconnect from service prompt. Reason: {reason}");
        AsyncUtil.FireAndForget(ReconnectAsync(clearQueue: false, $"reconnect: {reason}"));
    }

    public void UpdateWebSocket()
    {
        // The socket goes first, so that the checks below see the state after its frames were
        // handled and a loss was noticed.
        socket.UpdateWebSocket();
        if (!socket.IsConnected)
            authenticator.Reset();
        else if (authenticator.HasUserChanged)
            AsyncUtil.FireAndForget(ReconnectAsync(clearQueue: true, "user changed"));
        else
            authenticator.TryAuthenticate();
    }

    public void RegisterMessenger(IWebSocketMessenger messenger) =>
        SocketLog.Write(
            messengers.TryAdd(messenger.MessengerID, messenger)
                ? $"Registered messenger: {messenger.MessengerID}"
                : $"Skipping messenger registration because there is already a messenger registered for {messenger.MessengerID}"
        );

    public void UnRegisterMessenger(IWebSocketMessenger messenger) => messengers.Remove(messenger.MessengerID);

    public async Task SendMessageAsync(IWebSocketMessenger messenger, JsonMap message, bool waitForAuthenticationIfQueueing)
    {
        // Sends at once when connected, even if the message asks to wait for authentication: that
        // wish counts only for the queue. When disabled, the message is dropped.
        if (Enabled && !(socket.IsConnected && await TrySendAsync(messenger, message)))
            queue.Add(new QueuedMessage(messenger, message, waitForAuthenticationIfQueueing));
    }

    private async Task<bool> TrySendAsync(IWebSocketMessenger messenger, JsonMap message)
    {
        var json = message.ToJson(prettyPrint: true);
        try
        {
            SocketLog.Write($"Sending message ({messenger.MessengerID}): {json}");
            await socket.SendMessageAsync(messenger.MessengerID, message);
            return true;
        }
        catch (Exception failure)
        {
            SocketLog.Write($"Failed to send message ({messenger}): {json}. Queueing for later.");
            SocketLog.Warn(failure);
            return false;
        }
    }

    /// <summary>The messages leave the queue first, so that a second flush cannot send them again; what fails is queued anew.</summary>
    private async Task SendQueuedMessagesAsync(bool authenticationComplete)
    {
        var due = queue.FindAll(IsDue);
        queue.RemoveAll(IsDue);
        SocketLog.Write($"Sending {due.Count} messages");
        // Each due message has a flag equal to authenticationComplete, so passing that value on
        // queues a failed message under the same condition as before.
        await Task.WhenAll(due.Select(queued => SendMessageAsync(queued.Messenger, queued.Message, authenticationComplete)));

        // Connecting makes only messages with false due, authentication only those with true. One
        // with false that fails to send therefore stays until the next time the socket connects.
        bool IsDue(QueuedMessage queued) => queued.WaitsForAuthentication == authenticationComplete;
    }

    private async Task ReconnectAsync(bool clearQueue, string reason)
    {
        // The close must come first, because Connect returns early while the socket is connected.
        // Connect then restores the permission that this disconnect withdrew.
        await DisconnectAsync(pausing: false, clearQueue, reason);
        Connect();
    }

    private IWebSocketMessenger? FindMessenger(string moduleID, string kind)
    {
        // With null the callers' ?. skips the delivery, so an event for a disabled client or an
        // unknown module has no effect beyond the log.
        if (!Enabled)
            return null;
        if (!messengers.TryGetValue(moduleID, out var messenger))
            SocketLog.Write($"Received {kind} for unregistered messenger: {moduleID}");
        return messenger;
    }

    private void OnConnected()
    {
        // Runs on automatic reconnects too, as the socket raises Connected whenever a connection
        // opens.
        authenticator.TryAuthenticate();
        AsyncUtil.FireAndForget(SendQueuedMessagesAsync(authenticationComplete: false));
        LumiskConnected?.Invoke();
    }

    private void OnAuthenticationSuccessful()
    {
        SocketLog.Write("Authentication completed successfully");
        AsyncUtil.FireAndForget(SendQueuedMessagesAsync(authenticationComplete: true));
    }

    private void OnErrorReceived(int errorCode)
    {
        // The authenticator learns of the refusal before subscribers do, so that they act on its
        // updated state.
        if (errorCode == LumiskErrorCodes.AuthenticationFailed)
            authenticator.OnTokenRefused();
        ErrorReceived?.Invoke(errorCode);
    }

    private void OnResume()
    {
        if (isAllowedToConnectAfterResume)
            Connect();
        else
            SocketLog.Write("Not allowed to connect");
    }

    private void OnSaveDataReloaded(Notification notification) =>
        AsyncUtil.FireAndForget(ReconnectAsync(clearQueue: true, "save game changed"));

    private sealed record QueuedMessage(IWebSocketMessenger Messenger, JsonMap Message, bool WaitsForAuthentication);
}
