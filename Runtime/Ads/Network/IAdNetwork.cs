namespace Lattix.Ads.Network;

public enum AdFormat
{
    Banner = 0,
    Interstitial = 1,
    Rewarded = 2,
    RewardedInterstitial = 3,
    Native = 4,
    AppOpen = 5,
}

public sealed record AdapterStatus(string Name, bool IsReady, string Description);

public sealed record AdError(int Code, string Message);

/// <param name="AdapterName">The mediation adapter that loaded the ad.</param>
public sealed record AdResponseInfo(string ResponseID, string AdapterName, string AdSourceName);

/// <param name="Micros">Millionths of the currency's unit.</param>
public sealed record AdValue(long Micros, string? CurrencyCode);

public sealed record AdPreloadCallbacks(Action<AdResponseInfo?> Preloaded, Action<AdError> Failed, Action Exhausted);

/// <summary>The client library of the ad network. Its callbacks may arrive on any thread.</summary>
public interface IAdNetwork
{
    void Start(Action<IReadOnlyList<AdapterStatus>> started);

    /// <summary>Keeps a buffer of ready ads for the ad unit from now on.</summary>
    void Preload(string adUnitID, AdFormat format, uint bufferSize, AdPreloadCallbacks callbacks);

    bool IsAdAvailable(string adUnitID);

    /// <summary>Takes an ad from the buffer; null when there is none.</summary>
    IFullScreenAd? DequeueAd(string adUnitID);

    /// <summary>Shows developers the state of the ad units.</summary>
    /// <param name="closed">Called on the main thread, with the reason if the inspector could not open.</param>
    void OpenAdInspector(Action<AdError?> closed);
}
