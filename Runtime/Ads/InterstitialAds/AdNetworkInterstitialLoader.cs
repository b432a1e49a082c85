/*
 * Takes preloaded interstitials from the ad network's buffer and shows them one at a time. ShowAd
 * dequeues an ad, stores it with its placement and callback, attaches the handlers and then shows
 * it. Closing or failing to show leads to Finish, which clears that state and calls back; a
 * payment goes to analytics and to AdRevenue. Initialize must set the ad unit ID before the first
 * ShowAd.
 */
using Lattix.Ads.Network;
using Lattix.Analytics;
using Lattix.Util.Device;

namespace Lattix.Ads.InterstitialAds;

/// <summary>Shows the interstitials that the ad network has preloaded, and reports their display and revenue.</summary>
public sealed class AdNetworkInterstitialLoader(IAdNetwork network) : IInterstitialLoader, IAdNetworkPreloadListener
{
    private const string AdType = "NetworkInterstitial";

    private string adUnitID = "";
    private string? lastPlacement;
    private IFullScreenAd? shownAd;
    private Action? onFinished;

    public event EventHandler<AdRewardedEventArgs>? AdRevenue;

    public void Initialize(string adUnitID) => this.adUnitID = adUnitID;

    public void AdAvailable() => LattixAnalyticsEvents.AdFilled(AdType);

    public void AdExhausted() => LattixAnalyticsEvents.AdNotFilled(AdType, "Ads exhausted");

    public void ShowAd(string adPlacement, Action? finished)
    {
        var isAvailable = network.IsAdAvailable(adUnitID);
        // The buffer may have emptied since the check, so a null ad is handled too; isAvailable
        // tells the two cases apart in the log.
        if (!isAvailable || network.DequeueAd(adUnitID) is not { } ad)
        {
            LogAds(
                isAvailable ? $"Failed to poll ad for placement {adPlacement}" : $"Trying to show ad {adPlacement} when ad is not loaded"
            );
            // Callers wait for this callback to carry on, so it is called even when there is no
            // ad.
            finished?.Invoke();
            return;
        }

        shownAd = ad;
        lastPlacement = adPlacement;
        onFinished = finished;
        LogAds($"Showing ad with response info: Response ID: {ad.ResponseInfo.ResponseID}. Adapter: {ad.ResponseInfo.AdapterName}.");
        ad.Opened += () =>
        {
            LogAds("Interstitial ad shown");
            LattixAnalyticsEvents.AdDisplayed(
                adPlacement,
                AdType,
                ad.ResponseInfo.AdapterName,
                LattixAnalyticsEvents.AnalyticsAdCategory.Interstitial
            );
        };
        ad.Closed += () => Finish("Interstitial ad closed");
        // FailedToShow is raised in place of Closed, so Finish runs once per ad.
        ad.FailedToShow += error => Finish($"Error showing interstitial ad: {error}");
        ad.Paid += value =>
            ReportRevenue(new AdNetworkAdRewardedEventArgs(value, "interstitial", adUnitID, adPlacement, ad.ResponseInfo.AdSourceName));
        // Comes after the handlers are attached, so that none of the ad's events is missed.
        ad.Show();
    }

    private void ReportRevenue(AdRewardedEventArgs args)
    {
        LogAds($"Interstitial ad paid. Value: {args.Revenue}");
        LattixAnalyticsEvents.AdRevenue(args, MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode());
        // Listeners get the same arguments that analytics has just received.
        AdRevenue?.Invoke(this, args);
    }

    private void Finish(string logMessage)
    {
        LogAds(logMessage);
        // Taken out of the field first, because the callback may call ShowAd, which stores the
        // next one there.
        var finished = onFinished;
        onFinished = null;
        shownAd = null;
        finished?.Invoke();
    }

    private void LogAds(string message) =>
        IssueManager.LogIssue(
            IssueType.Ads,
            $"{message}; Last shown interstitial ad placement: {lastPlacement}; Adapter: {shownAd?.ResponseInfo.AdapterName}"
        );
}
