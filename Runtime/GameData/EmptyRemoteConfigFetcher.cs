/*
 * Meets the fetcher's contract without any request: there are no keys, flags or values, and
 * defaults handed in are dropped. The state is Idle until Refresh moves it to Success, so Refresh
 * must still be called for those who wait on the state.
 */
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>For a game without remote configuration: the fetch ends at once.</summary>
public sealed class EmptyRemoteConfigFetcher(ConfigManager configManager, NotificationCenter notificationCenter)
    : BaseRemoteConfigFetcher(configManager, notificationCenter)
{
    private RemoteConfigFetchState state;

    public override IReadOnlyDictionary<string, bool> Flags { get; } = new Dictionary<string, bool>();

    public override IReadOnlyDictionary<string, string> Configs { get; } = new Dictionary<string, string>();

    public override RemoteConfigFetchState ConfigFetchState => state;

    public override RemoteConfigFailureReason LastFetchFailureReason => RemoteConfigFailureReason.Invalid;

    public override RemoteConfigFetchStatus LastFetchStatus => RemoteConfigFetchStatus.Success;

    public override void Refresh()
    {
        // Set before the report, so that whoever reads ConfigFetchState while the result is being
        // reported already finds Success.
        state = RemoteConfigFetchState.Success;
        ReportResult([]);
    }

    public override IEnumerable<string> GetKeys() => [];

    public override string? GetStringValue(string key) => null;

    public override Task SetDefaultsAsync(IDictionary<string, object?> entries) => Task.CompletedTask;
}
