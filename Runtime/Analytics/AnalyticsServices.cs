/*
 * Registers the analytics services: the local implementations behind the two client interfaces,
 * the two back ends that use them, and the compound that is handed out as the unnamed IAnalytics.
 */
using Engine.Injection;
using Lattix.Analytics.Attribution;
using Lattix.Analytics.Hosted;
using Lattix.Startup;

namespace Lattix.Analytics;

internal static class AnalyticsServices
{
    public static void Add(Container container)
    {
        container.AddShared<LocalHostedAnalytics>();
        container.AddForward<IHostedAnalytics, LocalHostedAnalytics>();
        container.AddShared<LocalAttributionSdk>();
        container.AddForward<IAttributionSdk, LocalAttributionSdk>();
        container.AddFactory(static _ => DeploymentSettings.Read<AttributionSettings>(AttributionSettings.Section));
        container.AddShared<AttributionSteps>();
        container.AddShared<BackendAnalytics>();
        container.AddShared<AttributionAnalytics>();

        // The compound receives the named back ends, in this order.
        container.AddForward<IAnalytics, BackendAnalytics>("backend");
        // The order matters beyond delivery: CompoundAnalytics.GetState asks the first service
        // only, which is the one named "backend".
        container.AddForward<IAnalytics, AttributionAnalytics>("attribution");
        container.AddShared<IAnalytics, CompoundAnalytics>();
    }
}
