/*
 * Keeps the state of requesting and showing a rewarded video, while a subclass makes the network
 * calls in the Do methods and reports back through the Handle methods. RegisterListeners comes
 * first, then Initialize, then LoadAd or ShowAd. ShowAd shows a ready ad at once; otherwise it
 * remembers the ad point, starts a load and a timer, and HandleAdLoaded shows the ad when it
 * arrives. Failure, opening, closing and reward are passed on through RunOnEngineMainThread,
 * whereas StartedLoad and Loaded are raised directly on the calling thread.
 */
using Lattix.Analytics;
using Lattix.Util.Device;

namespace Lattix.Ads.IncentivizedVideos;

/// <summary>The part of loading and showing rewarded videos that is the same for every network, with its analytics.</summary>
public abstract class AbstractVideoLoader(IThreadingUtil threadingUtil) : IVideoLoader
{
    /// <summary>
    /// Not null only while a ShowAd waits for a load; the end of the load or CancelShowAd clears
    /// it.
    /// </summary>
    private string? placementToShowOnLoad;
    private object? contentUnavailableTimer;
    private float adLoadWaitSeconds;
    private bool hasRegisteredListeners;
    private bool isLoading;
    /// <summary>
    /// Null until an ad has closed; used only to log how late a reward came.
    /// </summary>
    private DateTimeOffset? lastAdClosedAt;

    public event Action? StartedLoad;

    public event Action? Loaded;

    public event Action<IncentivizedAdResult>? AdFailedToLoad;

    public event Action? AdOpened;

    public event Action? AdClosed;

    public event EventHandler<AdRewardedEventArgs>? AdRewarded;

    /// <summary>The ad point of the last <see cref="ShowAd"/>, until its ad closes.</summary>
    public string? InvokedAdPlacement { get; private set; }

    public abstract bool Ready { get; }

    /// <summary>Names the network's rewarded video in analytics.</summary>
    protected abstract string AdType { get; }

    protected IThreadingUtil Threading => threadingUtil;

    protected bool IsShowingAd { get; private set; }

    public void RegisterListeners()
    {
        DoRegisterListeners();
        hasRegisteredListeners = true;
    }

    public void Initialize(object? init, float adLoadWaitTime)
    {
        // A missing registration is only logged, and initialization goes on.
        if (!hasRegisteredListeners)
            LogAds("Initialize called before listeners have been registered - call RegisterListeners first!", error: true);
        LogAds("Initializing");
        adLoadWaitSeconds = adLoadWaitTime;
        DoInitialize(init);
    }

    public void ShowAd(string adPlacement)
    {
        InvokedAdPlacement = adPlacement;
        if (Ready)
        {
            LogAds("ShowAd called when ad is loaded");
            // The compound assignment keeps the flag set when an ad is already showing and this
            // call shows none.
            IsShowingAd |= DoShowAd(adPlacement);
            return;
        }

        placementToShowOnLoad = adPlacement;
        LogAds(isLoading ? "ShowAd called while ad is loading" : "ShowAd called while ad is not loading");
        // A load under way is used for this request too; only the ad point and the timer are
        // replaced.
        if (!isLoading)
            LoadAd();

        // Without this, the timer of an earlier ShowAd could end the new wait too soon.
        threadingUtil.CancelRunLater(contentUnavailableTimer);
        contentUnavailableTimer = threadingUtil.RunLater(ContentUnavailable, adLoadWaitSeconds);
    }

    public void CancelShowAd()
    {
        LogAds("CancelLoadAd");
        // The load itself goes on. When it completes, Loaded is still raised, but no ad opens by
        // itself.
        placementToShowOnLoad = null;
        IsShowingAd = false;
        threadingUtil.CancelRunLater(contentUnavailableTimer);
    }

    public void LoadAd()
    {
        LogAds("LoadAd starting to load");
        // Set before DoLoadAd, which may report its result before it returns; set afterwards, the
        // flag would stay on after the load had ended.
        isLoading = true;
        DoLoadAd();
        LattixAnalyticsEvents.AdRequested(AdType);
        StartedLoad?.Invoke();
    }

    protected virtual void DoRegisterListeners() { }

    protected abstract void DoInitialize(object? init);

    protected abstract void DoLoadAd();

    /// <returns>True when an ad is now being shown.</returns>
    protected abstract bool DoShowAd(string adPlacement);

    /// <summary>The adapter of the ad being shown; empty without one.</summary>
    protected abstract string GetAdNetwork();

    protected void HandleAdLoaded()
    {
        LogAds("Ad loaded");
        // Ends the load before Loaded is raised, so listeners find no load pending. The ad point
        // survives in the local variable.
        var placement = EndLoad();
        LattixAnalyticsEvents.AdFilled(AdType);
        Loaded?.Invoke();
        if (placement is not null)
            IsShowingAd |= DoShowAd(placement);
    }

    protected void HandleAdFailedToLoad(string error, IncentivizedAdResult result) =>
        threadingUtil.RunOnEngineMainThread(() =>
        {
            LogAds($"Ad failed to load with error: {error}. Showing ad: {IsShowingAd}.");
            if (result == IncentivizedAdResult.ContentUnavailable)
                LattixAnalyticsEvents.AdNotFilled(AdType, error);
            else
                LattixAnalyticsEvents.AdRequestFailed(AdType, error);

            EndLoad();
            // While an ad is showing, a failed load is logged and counted, but listeners are not
            // told.
            if (!IsShowingAd)
                AdFailedToLoad?.Invoke(result);
        });

    protected void HandleAdOpened()
    {
        LogAds("Ad opened");
        threadingUtil.RunOnEngineMainThread(() =>
        {
            LattixAnalyticsEvents.AdDisplayed(
                InvokedAdPlacement,
                AdType,
                GetAdNetwork(),
                LattixAnalyticsEvents.AnalyticsAdCategory.Incentivized
            );
            AdOpened?.Invoke();
        });
    }

    protected void HandleAdClosed()
    {
        LogAds("Ad closed");
        lastAdClosedAt = World.Time.GetUtcNow();
        // Cleared at once and not in the queued call, so that code which runs before that call
        // already sees the ad as gone.
        IsShowingAd = false;
        threadingUtil.RunOnEngineMainThread(() =>
        {
            // Cleared before the event, so that a listener which calls ShowAd again does not lose
            // its new ad point.
            InvokedAdPlacement = null;
            AdClosed?.Invoke();
        });
    }

    protected void HandleAdRewarded(AdRewardedEventArgs args)
    {
        LogAds($"Rewarded ad rewarded. Value: {args.Revenue}");
        threadingUtil.RunOnEngineMainThread(() =>
        {
            LogAds($"Invoking {AdRewarded}");
            // A missing listener is only logged; the revenue is reported all the same.
            if (AdRewarded is null)
                LogUnheardReward();
            LattixAnalyticsEvents.AdRevenue(args, MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode());
            AdRewarded?.Invoke(this, args);
        });
    }

    protected void LogAds(string message, bool error = false) =>
        IssueManager.LogIssue(IssueType.Ads, $"{message}; Last Invoked Ad Point: {InvokedAdPlacement}; Adapter: {GetAdNetwork()}", error);

    /// <summary>
    /// Running out of time takes the same path as a network failure. That path forgets the waiting
    /// ad point, so an ad that loads later is not shown unasked.
    /// </summary>
    private void ContentUnavailable() =>
        HandleAdFailedToLoad("Ad did not fill in time for the requesting user", IncentivizedAdResult.ContentUnavailable);

    /// <returns>The ad point that was waiting for the load, if any.</returns>
    private string? EndLoad()
    {
        var placement = placementToShowOnLoad;
        placementToShowOnLoad = null;
        isLoading = false;
        threadingUtil.CancelRunLater(contentUnavailableTimer);
        return placement;
    }

    private void LogUnheardReward()
    {
        if (lastAdClosedAt is not { } closedAt)
        {
            LogAds("AdRewarded is null.");
            return;
        }

        Log.D($"Last ad was closed {(World.Time.GetUtcNow() - closedAt).TotalSeconds} seconds ago");
        LogAds("AdRewarded is null. Received HandleAdClosed callback.");
    }
}
