using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>Applies fetched values to the configuration, and posts the notification.</summary>
public abstract class BaseRemoteConfigFetcher(ConfigManager configManager, NotificationCenter notificationCenter) : IRemoteConfigFetcher
{
    /// <summary>Posted by the fetcher when fresh configuration has been applied, or could not be had.</summary>
    public const string RemoteConfigAppliedNotification = "RemoteConfigFetcherConfigApplied";

    public abstract IReadOnlyDictionary<string, bool> Flags { get; }

    public abstract IReadOnlyDictionary<string, string> Configs { get; }

    public abstract RemoteConfigFetchState ConfigFetchState { get; }

    public abstract RemoteConfigFailureReason LastFetchFailureReason { get; }

    public abstract RemoteConfigFetchStatus LastFetchStatus { get; }

    public bool LastFetchComplete => LastFetchStatus != RemoteConfigFetchStatus.Pending;

    /// <summary>Refreshes now and whenever the hosted services have started.</summary>
    public void Initialize()
    {
        notificationCenter.AddObserver(OnBackendInitialized, IBackendInitialization.InitializedNotification);
        Refresh();
    }

    public abstract void Refresh();

    public abstract IEnumerable<string> GetKeys();

    public IEnumerable<string> GetKeysByPrefix(string prefix) => GetKeys().Where(key => key.StartsWith(prefix, StringComparison.Ordinal));

    public abstract string? GetStringValue(string key);

    public abstract Task SetDefaultsAsync(IDictionary<string, object?> entries);

    public bool CheckFlag(string flagName) => Flags.GetValueOrDefault(flagName);

    protected void ReportCachedResult(JsonMap result) => configManager.PublishFetchCompleted(result, fromCache: true);

    protected void ReportResult(JsonMap result)
    {
        configManager.PublishFetchCompleted(result, fromCache: false);
        notificationCenter.PostNotification(RemoteConfigAppliedNotification, this);
    }

    private void OnBackendInitialized(Notification notification) => Refresh();
}
