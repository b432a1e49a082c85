namespace Lattix.PushNotifications;

/// <summary>Push messaging on this machine: it issues a token and tracks topics, and receives only what <see cref="Deliver"/> sends.</summary>
public sealed class BackendMessagingImpl : IBackendMessagingImpl
{
    private const string TokenPreference = "backendMessagingToken";
    private const int TokenLength = 64;

    private readonly HashSet<string> topics = [];

    public event Action<PushMessage>? MessageReceived;

    public event Action<string>? TokenReceived;

    public bool TokenRegistrationOnInitEnabled { get; set; } = true;

    public bool DeliveryMetricsExportedToBigQueryEnabled { get; set; }

    /// <summary>While set, every request fails with it.</summary>
    public Exception? Failure { get; set; }

    public Task SubscribeAsync(string topic) => Answer(() => topics.Add(topic));

    public Task UnsubscribeAsync(string topic) => Answer(() => topics.Remove(topic));

    public Task<string?> GetTokenAsync() =>
        Answer<string?>(() => World.Current.Preferences.GetString(TokenPreference) is { Length: > 0 } token ? token : IssueToken());

    public Task DeleteTokenAsync() =>
        Answer(() =>
        {
            World.Current.Preferences.Delete(TokenPreference);
            topics.Clear();
            return true;
        });

    public Task RequestPermissionAsync() => Task.CompletedTask;

    /// <summary>Sends a message to a topic; it arrives only while the topic is subscribed.</summary>
    public void Deliver(string topic, PushMessage message)
    {
        if (topics.Contains(topic))
            MessageReceived?.Invoke(message);
    }

    private Task<T> Answer<T>(Func<T> answer) => Failure is null ? Task.FromResult(answer()) : Task.FromException<T>(Failure);

    private string IssueToken()
    {
        var token = System.Security.Cryptography.RandomNumberGenerator.GetHexString(TokenLength, lowercase: true);
        World.Current.Preferences.Set(TokenPreference, token);
        TokenReceived?.Invoke(token);
        return token;
    }
}
