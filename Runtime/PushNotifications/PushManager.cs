using Engine.Preferences;
using Lattix.Util.Device;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.WebSocket;

namespace Lattix.PushNotifications;

/// <summary>Owns the player's choice to receive notifications, push and local alike, and the device's messaging token.</summary>
public sealed class PushManager
{
    public const string DefaultTopic = "Default";
    public const string AndroidPostNotificationsPermission = "android.permission.POST_NOTIFICATIONS";

    /// <summary>The token of a messaging service that is not really available.</summary>
    public const string StubToken = "StubToken";

    private const string EnabledKey = "PushesEnabled";
    private const string AutoEnabledKey = "PushesAutoEnabled";
    private const int LastApiLevelWithoutPermission = 32;

    /// <summary>Without a pause in this time, the system has shown no permission dialog.</summary>
    private const float PermissionDialogSeconds = 0.5f;

    private readonly IBackendMessagingImpl messaging;
    private readonly IThreadingUtil threadingUtil;
    private object? permissionTimeout;

    public PushManager(
        IBackendMessagingImpl messaging,
        IThreadingUtil threadingUtil,
        ILumiskWebSocketClient socket,
        IAuthService authService
    )
    {
        this.messaging = messaging;
        this.threadingUtil = threadingUtil;
        socket.RegisterMessenger(new PushNotificationWebSocketMessenger(socket, authService, this));
    }

    public event Action? BackendTokenChanged;

    /// <summary>The argument holds the changed topics only.</summary>
    public event Action<IReadOnlyDictionary<string, bool>>? BackendTopicSubscriptionsChanged;

    /// <summary>Switching on has ended; the argument tells whether notifications are allowed.</summary>
    public event Action<bool>? PermissionRequestComplete;

    public static bool AndroidNotificationPermissionRequired =>
        ApplicationUtils.AndroidAPILevel > LastApiLevelWithoutPermission
        && !NativePlugin.Current.HasPermission(AndroidPostNotificationsPermission);

    /// <summary>A change may take effect later, so a read right after it can still give the old value.</summary>
    public bool PushesEnabled
    {
        get => !AndroidNotificationPermissionRequired && bool.TryParse(Preferences.GetString(EnabledKey), out var enabled) && enabled;
        set => AsyncUtil.FireAndForget(value ? SubscribeAsync() : UnsubscribeAsync());
    }

    /// <summary>Null until the service has given one.</summary>
    public string? BackendMessagingToken { get; private set; }

    public IReadOnlyDictionary<string, bool> TopicSubscriptions => new Dictionary<string, bool> { [DefaultTopic] = PushesEnabled };

    private static PreferenceStore Preferences => World.Current.Preferences;

    /// <summary>Tells the service the stored choice.</summary>
    public void Initialize() => AsyncUtil.FireAndForget(PushesEnabled ? SubscribeAsync() : UnsubscribeAsync());

    /// <summary>Switches notifications on without asking, once per installation.</summary>
    public void AutoEnablePushes()
    {
        if (Preferences.Has(AutoEnabledKey))
            return;

        Preferences.Set(AutoEnabledKey, 1);
        PushesEnabled = true;
    }

    public void SetBackendMessagingToken(string? token)
    {
        if (token == BackendMessagingToken)
            return;

        Log.D($"Changing token from '{Abbreviate(BackendMessagingToken)}' to '{Abbreviate(token)}'");
        BackendMessagingToken = token;
        BackendTokenChanged?.Invoke();
    }

    /// <summary>Logs travel with support requests, so they hold only the start of a token.</summary>
    private static string? Abbreviate(string? token) => token is { Length: > 6 } ? $"{token[..6]}..." : token;

    private static void OnMessageReceived(PushMessage message) =>
        Log.D($"Received a new message from: {message.From}. Message ID: {message.MessageID}");

    private static void StoreChoice(bool enabled) => Preferences.Set(EnabledKey, enabled.ToString());

    private async Task SubscribeAsync()
    {
        DetachMessagingHandlers();
        messaging.TokenReceived += SetBackendMessagingToken;
        messaging.MessageReceived += OnMessageReceived;
        await EnsureTokenAsync();

        Log.D($"Subscribing token '{Abbreviate(BackendMessagingToken)}' to topic '{DefaultTopic}'");
        if (AndroidNotificationPermissionRequired)
            RequestPermission();
        else
            CompletePermissionRequest(isAllowed: true);

        AsyncUtil.FireAndForget(messaging.SubscribeAsync(DefaultTopic));
        BackendTopicSubscriptionsChanged?.Invoke(new Dictionary<string, bool> { [DefaultTopic] = true });
    }

    private async Task UnsubscribeAsync()
    {
        DetachMessagingHandlers();
        await EnsureTokenAsync();

        Log.D($"Unsubscribing token '{Abbreviate(BackendMessagingToken)}' from topic '{DefaultTopic}'");
        StoreChoice(false);
        AsyncUtil.FireAndForget(messaging.UnsubscribeAsync(DefaultTopic));
        BackendTopicSubscriptionsChanged?.Invoke(new Dictionary<string, bool> { [DefaultTopic] = false });
    }

    private void DetachMessagingHandlers()
    {
        messaging.TokenReceived -= SetBackendMessagingToken;
        messaging.MessageReceived -= OnMessageReceived;
    }

    private async Task EnsureTokenAsync()
    {
        if (string.IsNullOrEmpty(BackendMessagingToken))
            SetBackendMessagingToken(await messaging.GetTokenAsync());
    }

    /// <summary>The system's dialog pauses the game, so its answer is read when the game resumes.</summary>
    private void RequestPermission()
    {
        Log.D("Requesting Android notifications permission");
        StopWaitingForPermission();
        Skarnel.Instance.OnPause += CancelPermissionTimeout;
        Skarnel.Instance.OnResume += ReadPermissionAnswer;
        permissionTimeout = threadingUtil.RunLater(ReadPermissionAnswer, PermissionDialogSeconds);
        NativePlugin.Current.RequestPermission(AndroidPostNotificationsPermission);
    }

    private void CancelPermissionTimeout() => threadingUtil.CancelRunLater(permissionTimeout);

    private void StopWaitingForPermission()
    {
        CancelPermissionTimeout();
        Skarnel.Instance.OnPause -= CancelPermissionTimeout;
        Skarnel.Instance.OnResume -= ReadPermissionAnswer;
    }

    private void ReadPermissionAnswer()
    {
        StopWaitingForPermission();
        var isAllowed = NativePlugin.Current.HasPermission(AndroidPostNotificationsPermission);
        Log.D($"Android notifications permission choice: {isAllowed}");
        CompletePermissionRequest(isAllowed);
    }

    private void CompletePermissionRequest(bool isAllowed)
    {
        StoreChoice(isAllowed);
        PermissionRequestComplete?.Invoke(isAllowed);
    }
}
