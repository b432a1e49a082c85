/*
 * Takes preloaded rewarded ads from the network and translates their callbacks into the base
 * class's Handle calls. DoShowAd dequeues an ad, and Follow subscribes to its events before Show,
 * gathering payment and reward in a PendingReward that belongs to this ad alone. Several of these
 * events schedule Deliver, which passes the outcome on once no ad is showing and Args exist.
 */
using Lattix.Ads.Network;
using Lattix.GameData;

namespace Lattix.Ads.IncentivizedVideos;

/// <summary>Shows the rewarded videos that the ad network has preloaded, and delivers each one's reward once, after it has closed.</summary>
public sealed class AdNetworkVideoLoader(
    IAdNetwork network,
    GameplayConfigurationConstantsManager constantsManager,
    IThreadingUtil threadingUtil
) : AbstractVideoLoader(threadingUtil), IAdNetworkPreloadListener
{
    /// <summary>The network reports the close, the reward and the payment in any order.</summary>
    private const float DeliveryDelaySeconds = 0.5f;

    private string? adUnitID;
    private IFullScreenAd? shownAd;

    public override bool Ready => adUnitID is not null && network.IsAdAvailable(adUnitID);

    protected override string AdType => "NetworkRewarded";

    public void AdAvailable() => HandleAdLoaded();

    public void AdExhausted() => HandleAdFailedToLoad("Ads exhausted", IncentivizedAdResult.ContentUnavailable);

    /// <summary>
    /// Anything but a string leaves the ID null; Ready is then false and a load reports an error.
    /// </summary>
    protected override void DoInitialize(object? init) => adUnitID = init as string;

    protected override string GetAdNetwork() => shownAd?.ResponseInfo.AdapterName ?? "";

    protected override void DoLoadAd()
    {
        // With an ID but no ad yet, nothing is reported here; AdAvailable or AdExhausted ends the
        // load later.
        if (string.IsNullOrEmpty(adUnitID))
        {
            HandleAdFailedToLoad("No configured ad info", IncentivizedAdResult.Error);
        }
        else if (Ready)
        {
            LogAds("Ad available");
            HandleAdLoaded();
        }
    }

    protected override bool DoShowAd(string adPlacement)
    {
        if (!Ready)
        {
            HandleAdFailedToLoad(
                $"Tried to show an ad for placement ({adPlacement}) when not yet loaded",
                IncentivizedAdResult.ContentUnavailable
            );
            return false;
        }

        shownAd = network.DequeueAd(adUnitID!);
        // The queue can yield nothing even after Ready was true, so this is checked separately.
        if (shownAd is null)
        {
            HandleAdFailedToLoad($"Failed to poll ad for placement ({adPlacement})", IncentivizedAdResult.Error);
            return false;
        }

        LogAds($"Showing ad with response info: Response ID: {shownAd.ResponseInfo.ResponseID}. Adapter: {GetAdNetwork()}.");
        Follow(shownAd, adPlacement);
        shownAd.Show();
        return true;
    }

    private void Follow(IFullScreenAd ad, string adPlacement)
    {
        var rewardsWithoutPayment = constantsManager.Constants.DeliverRewardWithoutPaidEvent;
        // With the setting on, Args exist from the start without revenue, and delivery need not
        // wait for a payment. With it off they stay null until Paid.
        var reward = new PendingReward { Args = rewardsWithoutPayment ? CreateArgs(null) : null };

        ad.Opened += HandleAdOpened;
        ad.Closed += OnClosed;
        ad.Paid += value =>
        {
            // Replaces Args that carry no revenue, provided the payment comes before delivery.
            reward.Args = CreateArgs(value);
            ScheduleDelivery(reward);
        };
        ad.RewardEarned += () =>
        {
            LogAds("Reward earned");
            reward.IsEarned = true;
            if (rewardsWithoutPayment)
                ScheduleDelivery(reward);
        };
        ad.FailedToShow += error =>
        {
            LogAds($"Rewarded ad failed to open content. Code: {error.Code}. Error: {error.Message}.", error: true);
            // An ad that could not open is treated as closed and unearned, which resets the
            // showing state.
            reward.IsEarned = false;
            OnClosed();
        };

        AdNetworkAdRewardedEventArgs CreateArgs(AdValue? value) =>
            new(value, "rewarded", adUnitID!, adPlacement, ad.ResponseInfo.AdSourceName);

        void OnClosed()
        {
            shownAd = null;
            HandleAdClosed();
            ScheduleDelivery(reward);
        }
    }

    private void ScheduleDelivery(PendingReward reward) => Threading.RunOnEngineMainThread(() => Deliver(reward), DeliveryDelaySeconds);

    private void Deliver(PendingReward reward)
    {
        // A refused attempt is followed by another when the close or the payment comes. For
        // example, a close at 10.0 s and a payment at 10.2 s lead to attempts at about 10.5 s and
        // 10.7 s: the first delivers with the payment, the second finds IsDelivered set.
        if (IsShowingAd || reward is not { IsDelivered: false, Args: { } args })
            return;

        if (!reward.IsEarned)
        {
            LogAds("Ad canceled");
            // Success is true for these args in any case, so listeners must look at Cancelled
            // before granting a reward.
            args.SetCanceled(true);
        }

        reward.IsDelivered = true;
        HandleAdRewarded(args);
    }

    private sealed class PendingReward
    {
        public AdNetworkAdRewardedEventArgs? Args { get; set; }

        public bool IsEarned { get; set; }

        public bool IsDelivered { get; set; }
    }
}
