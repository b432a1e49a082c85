using Engine.Json;

namespace Lattix.GameData;

/// <summary>Receives the values of remote configuration.</summary>
public interface IConfigOverrideHandler
{
    /// <param name="otherConfig">Names of settings with their new values, in maps within maps; the handler's own copy.</param>
    void HandleConfigOverrideCompleted(JsonMap otherConfig);

    /// <summary>Whether the handler also receives the values cached by an earlier run, before fresh ones arrive.</summary>
    bool ReportCachedConfig { get; }
}
