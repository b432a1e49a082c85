using Lattix.Ads;

namespace Lattix.Analytics.Attribution;

public enum DeepLinkStatus
{
    Found = 0,
    NotFound = 1,
    Error = 2,
}

/// <param name="IsDeferred">The link was opened before the game was installed.</param>
public sealed record ResolvedDeepLink(DeepLinkStatus Status, string? Value, bool IsDeferred);

public sealed record AdRevenueRecord(string MonetizationNetwork, MediationNetwork MediationNetwork, string CurrencyCode, double Revenue);

/// <summary>The client library of the attribution service, which links installations to the campaigns that led to them.</summary>
public interface IAttributionSdk
{
    event Action<ResolvedDeepLink>? DeepLinkResolved;

    bool IsInitialized { get; }

    string Version { get; }

    bool IsDebugMode { get; set; }

    /// <summary>The service's own id of this installation; null while the library is stopped or the player has refused.</summary>
    string? DeviceID { get; }

    void Initialize(string devKey, string appID, VKAttributionTrackerCallbacks callbacks);

    /// <summary>Makes the library follow the answer that the consent platform has stored.</summary>
    void EnableConsentStringCollection();

    void Start();

    void Stop();

    void SetCustomerUserID(string userID);

    /// <summary>Stops sharing data with any partner.</summary>
    void SetSharingFilterForAllPartners();

    void SendEvent(string name, IReadOnlyDictionary<string, string> values);

    void LogAdRevenue(AdRevenueRecord revenue, IReadOnlyDictionary<string, string> details);
}
