using Engine.Json;

namespace Lattix.Analytics;

/// <summary>Shorthand for the event catalogues, most of whose events go to the hosted analytics service only.</summary>
public static class BackendEvents
{
    public static void Send(string eventName, JsonMap? parameters = null) =>
        AnalyticsManager.LogEvent(EventParameters.ToBackend(eventName, parameters ?? []));
}
