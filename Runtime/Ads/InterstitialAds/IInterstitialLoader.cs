namespace Lattix.Ads.InterstitialAds;

/// <summary>Shows full-screen ads that pay no reward.</summary>
public interface IInterstitialLoader
{
    event EventHandler<AdRewardedEventArgs>? AdRevenue;

    void Initialize(string adUnitID);

    /// <param name="finished">Called once when the ad is gone, or at once when there is none.</param>
    void ShowAd(string adPlacement, Action? finished);
}
