using Lattix.Ads.Network;

namespace Lattix.Ads;

/// <summary>The ad network that mediated an ad, as the attribution service numbers them.</summary>
public enum MediationNetwork : ulong
{
    AdNetwork = 1,
}

/// <summary>How an ad ended and what it earned.</summary>
public abstract class AdRewardedEventArgs : EventArgs
{
    protected const string DefaultCurrencyCode = "USD";

    public abstract bool Success { get; }

    /// <summary>The player closed the ad before earning its reward.</summary>
    public abstract bool Cancelled { get; }

    /// <summary>In units of the currency; null when the network has reported none.</summary>
    public abstract double? Revenue { get; }

    public abstract string CurrencyCode { get; }

    public virtual MediationNetwork MediationNetwork => MediationNetwork.AdNetwork;

    public abstract string AdType { get; }

    public abstract string AdUnitID { get; }

    public abstract string PlacementID { get; }

    public abstract string AdSourceName { get; }
}

/// <summary>Outcomes that no real ad stands behind.</summary>
public sealed class DefaultAdRewardedEventArgs(bool success, bool cancelled) : AdRewardedEventArgs
{
    public static DefaultAdRewardedEventArgs SuccessWithNoRevenue { get; } = new(success: true, cancelled: false);

    public static DefaultAdRewardedEventArgs Failure { get; } = new(success: false, cancelled: false);

    public static DefaultAdRewardedEventArgs CancelledEvent { get; } = new(success: false, cancelled: true);

    public override bool Success => success;

    public override bool Cancelled => cancelled;

    public override double? Revenue => null;

    public override string CurrencyCode => DefaultCurrencyCode;

    public override string AdType => "rewarded";

    public override string AdUnitID => "123456789";

    public override string PlacementID => "testPlacement";

    public override string AdSourceName => "testAdSource";
}

/// <summary>The outcome of an ad of the ad network.</summary>
public sealed class AdNetworkAdRewardedEventArgs(AdValue? value, string adType, string adUnitID, string placementID, string adSourceName)
    : AdRewardedEventArgs
{
    private bool isCancelled;

    public override bool Success => true;

    public override bool Cancelled => isCancelled;

    public override double? Revenue => value?.Micros / 1_000_000.0;

    public override string CurrencyCode => value?.CurrencyCode is { Length: > 0 } code ? code : DefaultCurrencyCode;

    public override string AdType => adType;

    public override string AdUnitID => adUnitID;

    public override string PlacementID => placementID;

    public override string AdSourceName => adSourceName;

    public void SetCanceled(bool canceled) => isCancelled = canceled;
}
