using Engine.Json;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.WebSocket;

namespace Lattix.PushNotifications;

/// <summary>Tells the real-time service the device's messaging token and topics whenever they change.</summary>
internal sealed class PushNotificationWebSocketMessenger : IWebSocketMessenger
{
    private readonly ILumiskWebSocketClient socket;
    private readonly IAuthService authService;
    private readonly PushManager pushManager;

    public PushNotificationWebSocketMessenger(ILumiskWebSocketClient socket, IAuthService authService, PushManager pushManager)
    {
        this.socket = socket;
        this.authService = authService;
        this.pushManager = pushManager;
        pushManager.BackendTokenChanged += OnBackendTokenChanged;
        pushManager.BackendTopicSubscriptionsChanged += SendTopicSubscriptions;
    }

    public string MessengerID => "pushnotification";

    private string? Token => pushManager.BackendMessagingToken;

    public void MessageReceived(JsonMap message) => SocketLog.WriteMessage(message);

    public void ConfigReceived(JsonMap? config) { }

    private void OnBackendTokenChanged()
    {
        SendToken();
        SendTopicSubscriptions(pushManager.TopicSubscriptions);
    }

    private void SendToken()
    {
        if (string.IsNullOrEmpty(authService.UserId) || Token == PushManager.StubToken)
            return;

        if (string.IsNullOrEmpty(Token))
            Log.Ex(new ArgumentException("The messaging token is blank."), logToCrashReport: true);
        else
            Send("updateUserToken", new JsonMap { ["authUserID"] = authService.UserId, ["token"] = Token });
    }

    private void SendTopicSubscriptions(IReadOnlyDictionary<string, bool> subscriptions)
    {
        if (Token is null or "" or PushManager.StubToken || subscriptions.Count == 0)
            return;

        var changes = new JsonMap(subscriptions.Select(static topic => KeyValuePair.Create(topic.Key, (object?)topic.Value)));
        Send("updateTopicSubscriptions", new JsonMap { ["token"] = Token, ["subscriptionChanges"] = changes });
    }

    private void Send(string name, JsonMap content) =>
        AsyncUtil.FireAndForget(socket.SendMessageAsync(this, new JsonMap { [name] = content }, waitForAuthenticationIfQueueing: false));
}
