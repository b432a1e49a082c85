using Engine.Json;

namespace Lattix.GameData;

/// <summary>Wants to know what remote configuration says.</summary>
public interface IConfigOverrideHandler
{
    /// <param name="otherConfig">Names of settings with their new values, in maps within maps; the handler's own copy.</param>
    void HandleConfigOverrideCompleted(JsonMap otherConfig);

    /// <summary>Also wants what the device remembers from an earlier run, before anything fresh has arrived.</summary>
    bool ReportCachedConfig { get; }
}
