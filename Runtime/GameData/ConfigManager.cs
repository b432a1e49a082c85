using System.Globalization;
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;

namespace Lattix.GameData;

/// <summary>Passes each fetched configuration to all registered handlers, as a separate copy for each.</summary>
public sealed class ConfigManager
{
    private readonly List<IConfigOverrideHandler> handlers = [];
    private JsonMap? lastFetch;
    private bool hasFreshConfig;

    public ConfigManager() { }

    /// <summary>Registers the serialisers that store items as their IDs, in saves and in remote configuration.</summary>
    public ConfigManager(IAppConfiguration appConfig)
    {
        SetConverters(id => appConfig.Inventory.Get(id));
        SetConverters(id => appConfig.Store.Get(id));
    }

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

    private static void SetConverters<T>(Func<string?, T?> find)
        where T : class, IItem
    {
        ReflectionSerialization.SetSerializer<T>(item => item.OrNone()?.ID, includeSubclasses: true);
        ReflectionSerialization.SetDeserializer(
            (_, id) => find(Convert.ToString(id, CultureInfo.InvariantCulture)),
            includeSubclasses: true
        );
    }

    private void Report(IConfigOverrideHandler handler, JsonMap config)
    {
        if (!hasFreshConfig && !handler.ReportCachedConfig)
            return;

        try
        {
            handler.HandleConfigOverrideCompleted(config.Clone());
        }
        catch (Exception failure)
        {
            // Cached values that break a handler would otherwise prevent the fetch of better ones at every start.
            Log.Ex(failure, logToCrashReport: true);
        }
    }
}
