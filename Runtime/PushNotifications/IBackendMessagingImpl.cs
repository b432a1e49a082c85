namespace Lattix.PushNotifications;

public sealed record PushMessage(string From, string MessageID);

/// <summary>The client library of the push-messaging service.</summary>
public interface IBackendMessagingImpl
{
    event Action<PushMessage>? MessageReceived;

    /// <summary>The service has issued a new token.</summary>
    event Action<string>? TokenReceived;

    bool TokenRegistrationOnInitEnabled { get; set; }

    bool DeliveryMetricsExportedToBigQueryEnabled { get; set; }

    Task SubscribeAsync(string topic);

    Task UnsubscribeAsync(string topic);

    /// <summary>The token addresses messages to this installation.</summary>
    Task<string?> GetTokenAsync();

    Task DeleteTokenAsync();

    Task RequestPermissionAsync();
}
