namespace Lattix.GameData;

/// <summary>
/// The client of the remote configuration service. Activated values are cached on the device; fetched ones take effect at the next
/// activation.
/// </summary>
public interface IBackendRemoteConfig
{
    IEnumerable<string> Keys { get; }

    /// <summary>Null for an unknown key.</summary>
    string? GetValue(string key);

    /// <summary>Sets the values for keys that the service does not have.</summary>
    void SetDefaults(IDictionary<string, object?> defaults);

    /// <summary>Never fails; <see cref="LastFetchStatus"/> tells how it went.</summary>
    Task FetchAsync();

    void Activate();

    DateTime LastFetchTime { get; }

    RemoteConfigFetchStatus LastFetchStatus { get; }

    RemoteConfigFailureReason LastFetchFailureReason { get; }

    /// <summary>When the service answers again after <see cref="RemoteConfigFailureReason.Throttled"/>.</summary>
    DateTime ThrottledEndTime { get; }
}
