/*
 * Plays the attribution service by appending user IDs, events and ad revenue as JSON records to a
 * file. Initialize has to come before Start, because Start reports conversion data to the
 * callbacks stored there, and does so before it returns. Record drops whatever arrives while the
 * library is stopped or unavailable. ResolveDeepLink raises the deep-link event on demand.
 */
using Engine.Json;
using Lattix.Consent;
using Lattix.Util.Device;
using Lattix.Util.Encodings;
using Lattix.Util.Json;

namespace Lattix.Analytics.Attribution;

/// <summary>The attribution service of this machine: a file in the data folder. Every installation counts as organic.</summary>
public sealed class LocalAttributionSdk(LocalConsentPlatform consent) : IAttributionSdk
{
    public const string FileName = "attribution.jsonl";

    private readonly AnalyticsFile file = new(FileName, consent);
    private VKAttributionTrackerCallbacks? callbacks;

    public event Action<ResolvedDeepLink>? DeepLinkResolved;

    public bool IsInitialized => callbacks is not null;

    public string Version => $"local {World.Current.Platform.AppVersion}";

    public bool IsDebugMode { get; set; }

    public bool IsRunning { get; private set; }

    /// <summary>While true, everything that is sent is lost, and a start gets no conversion data.</summary>
    public bool IsUnavailable { get; set; }

    /// <summary>
    /// Derived from the device ID, so it stays the same across restarts for as long as that ID
    /// does.
    /// </summary>
    public string? DeviceID =>
        IsRunning && consent.Choice != ConsentChoice.Refused
            ? HashUtil.CalculateMd5Hash($"attribution:{DeviceUID.GetStandardDeviceID()}")
            : null;

    public bool SharesWithPartners { get; private set; } = true;

    public void Initialize(string devKey, string appID, VKAttributionTrackerCallbacks callbacks) => this.callbacks = callbacks;

    /// <summary>The file always follows the player's answer.</summary>
    public void EnableConsentStringCollection() { }

    public void Start()
    {
        // Set before the availability check: a start that fails still counts as running, and
        // records are accepted as soon as IsUnavailable is false again, without another Start.
        IsRunning = true;
        if (IsUnavailable)
        {
            callbacks?.OnConversionDataFail("The service is unavailable.");
            return;
        }

        // A session count of 0 or 1 is a first launch, 2 is not. VKAttributionTrackerCallbacks
        // looks for a deep link only when the flag is true.
        var conversion = new JsonMap { ["af_status"] = "Organic", ["is_first_launch"] = LattixAnalyticsEvents.GetSessionCount() <= 1 };
        callbacks?.OnConversionDataSuccess(conversion.ToJson());
    }

    public void Stop() => IsRunning = false;

    public void SetCustomerUserID(string userID) => Record(new JsonMap { ["userID"] = userID });

    /// <summary>
    /// Start and Stop leave this value alone, so it survives the restart that follows an opt-out.
    /// </summary>
    public void SetSharingFilterForAllPartners() => SharesWithPartners = false;

    public void SendEvent(string name, IReadOnlyDictionary<string, string> values) =>
        Record(new JsonMap { ["event"] = name, ["parameters"] = ToMap(values) });

    public void LogAdRevenue(AdRevenueRecord revenue, IReadOnlyDictionary<string, string> details) =>
        Record(
            new JsonMap
            {
                ["adRevenue"] = revenue.Revenue,
                ["currency"] = revenue.CurrencyCode,
                ["monetizationNetwork"] = revenue.MonetizationNetwork,
                ["mediationNetwork"] = revenue.MediationNetwork.ToString(),
                ["parameters"] = ToMap(details),
            }
        );

    /// <summary>Acts as if the player had followed a campaign's link.</summary>
    public void ResolveDeepLink(ResolvedDeepLink link) => DeepLinkResolved?.Invoke(link);

    private static JsonMap ToMap(IReadOnlyDictionary<string, string> values) =>
        new(values.Select(static value => KeyValuePair.Create(value.Key, (object?)value.Value)));

    /// <summary>
    /// Nothing is queued: a record refused here is not written later.
    /// </summary>
    private void Record(JsonMap record)
    {
        if (IsRunning && !IsUnavailable)
            file.Append(record);
    }
}
