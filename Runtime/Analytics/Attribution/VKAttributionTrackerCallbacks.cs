/*
 * Handles the text payloads and links that the attribution library calls back with. Conversion
 * data and app-open data both pass through Parse and ReportDeepLink, which hands a non-empty
 * "deep_link_value" to ApplicationUtils. Failures and generated invite links are only logged,
 * whereas a generated store link is opened.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Device;

namespace Lattix.Analytics.Attribution;

/// <summary>Receives the attribution library's callbacks and passes on the deep links in them.</summary>
public sealed class VKAttributionTrackerCallbacks : Component
{
    public void OnConversionDataSuccess(string? conversionData)
    {
        Log.D($"Conversion data: {conversionData}");
        var data = Parse(conversionData);
        // On later launches conversion data is only logged. OnAppOpenAttribution has no such
        // condition.
        if (data.Get("is_first_launch", false))
            ReportDeepLink(data);
    }

    public void OnConversionDataFail(string error) => Log.D($"Conversion data failed: {error}");

    public void OnAppOpenAttribution(string? attributionData)
    {
        Log.D($"App opened through attribution: {attributionData}");
        ReportDeepLink(Parse(attributionData));
    }

    public void OnAppOpenAttributionFailure(string error) => Log.D($"App open attribution failed: {error}");

    public void OnInviteLinkGenerated(string link) => Log.D($"Generated invite link {link}");

    public void OnOpenStoreLinkGenerated(string link)
    {
        Log.D($"onOpenStoreLinkGenerated:: generated store link {link}");
        ApplicationUtils.OpenURL(link);
    }

    /// <summary>
    /// Gives null for blank text, for malformed text, whose error is logged, and for JSON that is
    /// not an object, such as a list.
    /// </summary>
    private static JsonMap? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;

        try
        {
            return JsonText.Parse(text) as JsonMap;
        }
        catch (FormatException failure)
        {
            Log.D($"Failed to parse attribution payload: {failure.Message}");
            return null;
        }
    }

    private static void ReportDeepLink(JsonMap? data)
    {
        if (data.GetStringValue("deep_link_value") is not { Length: > 0 } value)
            return;

        Log.D($"Reporting attribution deep link value '{value}'");
        ApplicationUtils.SetAttributionDeepLink(value);
    }
}
