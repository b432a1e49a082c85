using Engine.Json;

namespace Lattix.GameData;

/// <summary>Hands every fetched configuration to all who want it, each in a copy of its own.</summary>
public sealed class ConfigManager
{
    private readonly List<IConfigOverrideHandler> handlers = [];
    private JsonMap? lastFetch;
    private bool hasFreshConfig;

    public void SubscribeToRemoteConfigUpdates(IConfigOverrideHandler config, bool applyLastFetch)
    {
        if (!handlers.Contains(config))
            handlers.Add(config);
        if (applyLastFetch && lastFetch is not null)
            Report(config, lastFetch);
    }

    public void UnsubscribeFromRemoteConfigUpdates(IConfigOverrideHandler config) => handlers.Remove(config);

    /// <param name="fromCache">What the device remembers from an earlier run; not everybody wants that.</param>
    public void PublishFetchCompleted(JsonMap otherConfig, bool fromCache)
    {
        lastFetch = otherConfig;
        hasFreshConfig |= !fromCache;
        foreach (var handler in handlers.ToArray())
            Report(handler, otherConfig);
    }

    private void Report(IConfigOverrideHandler handler, JsonMap config)
    {
        if (hasFreshConfig || handler.ReportCachedConfig)
            handler.HandleConfigOverrideCompleted(config.Clone());
    }
}
