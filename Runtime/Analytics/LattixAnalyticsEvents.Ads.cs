/*
 * Reports what happens to ads, from request and fill through preload failure to display, click and
 * revenue. Each method turns its arguments into named parameters and hands them to BackendEvents.
 * Displays and clicks meet in LogAdInteraction, which also tells attribution about them through
 * the shared Send helper. Nothing is remembered between calls, so the order of the events is the
 * order in which callers report them.
 */
using Engine.Json;
using Lattix.Ads;
using Lattix.Analytics.Hosted;
using Lattix.Consent;
using Lattix.Util.Text;

namespace Lattix.Analytics;

// Ads. A type name identifies the network and format, as IVideoLoader's implementations name them.
public static partial class LattixAnalyticsEvents
{
    /// <summary>
    /// Both values have two uses: they complete the event name, as in "Ad Displayed", and they
    /// select the interactions that are passed on to attribution.
    /// </summary>
    private const string DisplayedInteraction = "Displayed";
    private const string ClickedInteraction = "Clicked";

    /// <summary>
    /// The member names are sent as text in af_adrev_ad_type, so renaming one changes the reported
    /// data.
    /// </summary>
    public enum AnalyticsAdCategory
    {
        Interstitial = 0,
        Incentivized = 1,
        Promotional = 2,
    }

    public static void AdRequested(string typeName)
    {
        BackendEvents.Send("Ad Requested");
        BackendEvents.Send("Ad Requested", new() { ["Event Type"] = typeName });
    }

    public static void AdRequestFailed(string typeName, string errorMessage) =>
        BackendEvents.Send($"Ad Misc Fail - {typeName}", new() { ["error"] = errorMessage });

    public static void AdFilled(string typeName) => BackendEvents.Send("Ad Filled", new() { ["adTypeName"] = typeName });

    public static void AdNotFilled(string typeName, string errorMessage) =>
        BackendEvents.Send("Ad Not Filled", new() { ["adTypeName"] = typeName, ["error"] = errorMessage });

    /// <summary>
    /// The ad type becomes part of the event name, so each type yields an event of its own. The
    /// message is cut to MaxParameterValueLength.
    /// </summary>
    public static void AdFailedToPreload(string adType, int code, string message) =>
        BackendEvents.Send(
            $"{adType} Ad Failed To Preload",
            new() { ["errorCode"] = code, ["errorMessage"] = message.MaxSubstring(BackendAnalytics.MaxParameterValueLength) }
        );

    /// <summary>
    /// Passes 0 and null for the content, so adContentID is left out and attribution gets the bare
    /// type name. Interstitial and Promotional count as not incentivized.
    /// </summary>
    public static void AdDisplayed(string? adPointName, string typeName, string? adNetwork, AnalyticsAdCategory category) =>
        LogAdInteraction(
            DisplayedInteraction,
            category == AnalyticsAdCategory.Incentivized,
            0,
            null,
            adPointName,
            typeName,
            adNetwork,
            category
        );

    public static void AdRevenue(AdRewardedEventArgs ad, string countryCode) =>
        BackendEvents.Send(
            "Ad Revenue",
            new()
            {
                ["mediationNetwork"] = ad.MediationNetwork,
                ["adType"] = ad.AdType,
                ["adUnitID"] = ad.AdUnitID,
                ["placementID"] = ad.PlacementID,
                ["adSourceName"] = ad.AdSourceName,
                ["countryCode"] = countryCode,
                ["valueDollars"] = ad.Revenue,
                ["currencyCode"] = ad.CurrencyCode,
            }
        );

    public static void LogAdInteraction(
        string interactionType,
        bool incentivized,
        int contentID,
        string? contentName,
        string? adPointName,
        string typeName,
        string? mediatedNetwork,
        AnalyticsAdCategory category
    )
    {
        var parameters = new JsonMap
        {
            ["adDisplayType"] = "Interstitial",
            ["adPointName"] = adPointName,
            ["adTypeName"] = typeName,
            ["adIsIncentivized"] = incentivized.ToString(),
            ["ATTStatus"] = ATTManager.LastATTStatus,
        };
        // An ID of 0 or below stands for no content and adds no parameter.
        if (contentID > 0)
            parameters["adContentID"] = contentID;
        if (!string.IsNullOrEmpty(mediatedNetwork))
            parameters["mediatedAdNetwork"] = mediatedNetwork;
        BackendEvents.Send($"Ad {interactionType}", parameters);

        // Another interaction, say "Closed", ends here after its backend event "Ad Closed".
        if (interactionType is not (ClickedInteraction or DisplayedInteraction))
            return;

        // A content name is appended to the type name: "Net" and "Promo1" give "Net:Promo1", while
        // null leaves "Net".
        Send(
            AnalyticsTarget.Attribution,
            interactionType == ClickedInteraction ? "af_ad_click" : "af_ad_view",
            new()
            {
                ["af_adrev_network_name"] = contentName is null ? typeName : $"{typeName}:{contentName}",
                ["af_adrev_ad_type"] = category.ToString(),
                ["af_adrev_mediated_network_name"] = mediatedNetwork,
                ["af_adrev_placement_id"] = adPointName,
            }
        );
    }
}
