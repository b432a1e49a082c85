using Engine.Injection;

namespace Lattix.Analytics;

internal static class AnalyticsServices
{
    private const string LogName = "Log";

    /// <summary>The services that receive the events are the named ones.</summary>
    public static void Add(Container container)
    {
        container.AddShared<IAnalytics, LogOnlyAnalytics>(LogName);
        container.AddShared<IAnalytics, CompoundAnalytics>();
    }
}
