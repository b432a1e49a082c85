/*
 * Calls back at once on each request, so callers carry on as they do after an ad, and discards
 * AdRevenue handlers.
 */
namespace Lattix.Ads.InterstitialAds;

/// <summary>Never has an ad.</summary>
public sealed class DummyInterstitialLoader : IInterstitialLoader
{
    public event EventHandler<AdRewardedEventArgs>? AdRevenue
    {
        add { }
        remove { }
    }

    public void Initialize(string adUnitID) { }

    public void ShowAd(string adPlacement, Action? finished) => finished?.Invoke();
}
