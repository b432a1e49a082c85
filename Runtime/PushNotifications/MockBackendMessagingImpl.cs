namespace Lattix.PushNotifications;

/// <summary>Completes every request at once, has no token and receives nothing.</summary>
public sealed class MockBackendMessagingImpl : IBackendMessagingImpl
{
    public event Action<PushMessage>? MessageReceived
    {
        add { }
        remove { }
    }

    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public bool TokenRegistrationOnInitEnabled { get; set; }

    public bool DeliveryMetricsExportedToBigQueryEnabled { get; set; }

    public Task SubscribeAsync(string topic) => Task.CompletedTask;

    public Task UnsubscribeAsync(string topic) => Task.CompletedTask;

    public Task<string?> GetTokenAsync() => Task.FromResult<string?>(null);

    public Task DeleteTokenAsync() => Task.CompletedTask;

    public Task RequestPermissionAsync() => Task.CompletedTask;
}
