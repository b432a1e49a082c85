namespace Lattix.GameData;

public enum RemoteConfigFetchState
{
    Idle = 0,
    Fetching = 1,
    Applying = 2,
    Success = 3,
    Fail = 4,
}

public enum RemoteConfigFetchStatus
{
    Success = 0,
    Failure = 1,
    Pending = 2,
}

public enum RemoteConfigFailureReason
{
    Invalid = 0,
    Throttled = 1,
    Error = 2,
}

/// <summary>Fetches remote configuration and applies it.</summary>
public interface IRemoteConfigFetcher
{
    void Initialize();

    void Refresh();

    IEnumerable<string> GetKeys();

    IEnumerable<string> GetKeysByPrefix(string prefix);

    string? GetStringValue(string key);

    Task SetDefaultsAsync(IDictionary<string, object?> entries);

    /// <summary>By their full names, such as "flag_newShop".</summary>
    IReadOnlyDictionary<string, bool> Flags { get; }

    IReadOnlyDictionary<string, string> Configs { get; }

    /// <summary>Whoever waits for the configuration goes on at <see cref="RemoteConfigFetchState.Success"/> or <see cref="RemoteConfigFetchState.Fail"/>.</summary>
    RemoteConfigFetchState ConfigFetchState { get; }

    bool LastFetchComplete { get; }

    RemoteConfigFailureReason LastFetchFailureReason { get; }

    RemoteConfigFetchStatus LastFetchStatus { get; }

    /// <param name="flagName">With its prefix; an unknown flag is off.</param>
    bool CheckFlag(string flagName);
}
