/*
 * Runs one rewarded video from request to result. A caller sets the callback through an Initialize
 * overload and then calls LoadVideo, which subscribes to the video loader and asks it for an ad.
 * Failures and cancels go straight to Deliver, while the close and the reward, which may come in
 * either order, meet in a scheduled Dispatch that turns the stored reward arguments into a result.
 * Deliver is the single exit: it drops the subscriptions and the timer, then calls back. With a
 * yes/no callback, a load that found no video leads to a retry dialog, which may call LoadVideo
 * again.
 */
using Engine.Platform;
using Lattix.MessageQueue;
using Lattix.Util.Device;

namespace Lattix.Ads.IncentivizedVideos;

/// <summary>One request to watch a rewarded video; it ends with exactly one result. Inject a <see cref="Func{T}"/> to get a new one.</summary>
public class IncentivizedVideoLoader(
    IVideoLoader videoLoader,
    MessageQueueManager messages,
    IThreadingUtil threadingUtil,
    IStringFetcher strings
)
{
    /// <summary>This ad point opens a page of its own and needs no wait message.</summary>
    private const string OfferwallAdPoint = "offerwall";

    /// <summary>How long after the close the reward may still arrive.</summary>
    private const float RewardTimeoutSeconds = 3f;

    private readonly AdWaitIndicator waitIndicator = new(messages.SystemMessages, threadingUtil);
    private string adPointName = "";
    private Action<IncentivizedAdResult>? callback;
    private Action<bool>? yesNoCallback;
    /// <summary>
    /// Handle of the pending Dispatch, kept so that a newer schedule or a delivery can cancel it.
    /// </summary>
    private object? rewardTimeout;
    /// <summary>
    /// True from LoadVideo until Deliver; it bars both a second load and a second delivery.
    /// </summary>
    private bool isLoading;
    private bool hasAdClosed;
    /// <summary>
    /// Set by a memory warning during a load, and read by OfferRetry to choose its advice.
    /// </summary>
    private bool sawLowMemory;

    /// <summary>Builds the wait message when set.</summary>
    public static IWaitMessageHandler? WaitMessageFactory
    {
        // Held in the world's state, not in a static field, so the factory belongs to the current
        // world.
        get => World.State<State>().WaitMessageFactory;
        set => World.State<State>().WaitMessageFactory = value;
    }

    /// <summary>
    /// Reads Canceled before and during a load, so it means something only once the callback has
    /// been reached.
    /// </summary>
    public IncentivizedAdResult Result { get; private set; }

    /// <summary>
    /// Null while no reward report has come; a failed load, or a close without a reward in time,
    /// stores Failure here.
    /// </summary>
    public AdRewardedEventArgs? LastAdRewardedArgs { get; private set; }

    /// <summary>
    /// Canceled gives false even if the video had opened.
    /// </summary>
    public bool ShowedVideo => Result is IncentivizedAdResult.NotCompleted or IncentivizedAdResult.Completed;

    /// <param name="callback">Receives the raw result; no failure dialog is shown.</param>
    public IncentivizedVideoLoader Initialize(string adPointName, Action<IncentivizedAdResult> callback)
    {
        this.adPointName = adPointName;
        this.callback = callback;
        return this;
    }

    /// <param name="successCallback">Called only when the reward was earned.</param>
    public IncentivizedVideoLoader Initialize(string adPointName, Action successCallback) =>
        Initialize(
            adPointName,
            (bool earned) =>
            {
                if (earned)
                    successCallback();
            }
        );

    /// <param name="resultCallback">Is told whether the reward was earned. Without a video, the player may retry first.</param>
    public IncentivizedVideoLoader Initialize(string adPointName, Action<bool> resultCallback)
    {
        // DefaultCallbackHandler becomes the raw callback and translates its result for this one.
        yesNoCallback = resultCallback;
        return Initialize(adPointName, DefaultCallbackHandler);
    }

    /// <returns>True when the reward was earned.</returns>
    public Task<bool> InitializeAndLoadWithDefaultHandlerAsync(string adPointName)
    {
        var completion = new TaskCompletionSource<bool>();
        // The task stays pending while the retry dialog is open, and ends with false if the player
        // declines.
        Initialize(adPointName, completion.SetResult).LoadVideo();
        return completion.Task;
    }

    /// <exception cref="InvalidOperationException">This request is running already.</exception>
    public void LoadVideo()
    {
        LogAds("LoadVideo");
        if (isLoading)
        {
            LogAds("Already Loading");
            throw new InvalidOperationException("Already loading");
        }

        // Set before ShowAd, because Deliver ignores a result that arrives while this is false.
        isLoading = true;
        hasAdClosed = false;
        Result = IncentivizedAdResult.Canceled;
        LastAdRewardedArgs = null;
        // Must precede ShowAd, or a failure raised within that call would go unheard.
        Subscribe();
        videoLoader.ShowAd(adPointName);
        // ShowAd may already have failed and been delivered; a wait message begun now would have
        // no delivery left to end it.
        if (!isLoading || adPointName == OfferwallAdPoint)
            return;

        LogAds("Showing wait message");
        waitIndicator.Begin(CreateWaitMessage(), CancelLoad);
    }

    public void CancelLoad()
    {
        videoLoader.CancelShowAd();
        // If cancelling has already led to a delivery, this one is skipped.
        Deliver(IncentivizedAdResult.Canceled);
    }

    protected virtual void DefaultCallbackHandler(IncentivizedAdResult result)
    {
        LogAds($"Ad finished for: {adPointName} with result: {result}");
        // These three results mean that no video played, so the player may retry. Otherwise
        // Completed gives true, and NotCompleted and Canceled give false.
        if (result is IncentivizedAdResult.ContentUnavailable or IncentivizedAdResult.NoMoreAvailable or IncentivizedAdResult.Error)
            OfferRetry();
        else
            yesNoCallback?.Invoke(result == IncentivizedAdResult.Completed);
    }

    private void Subscribe()
    {
        LogAds("Register for events");
        videoLoader.AdFailedToLoad += OnAdFailedToLoad;
        videoLoader.AdOpened += OnAdOpened;
        videoLoader.AdClosed += OnAdClosed;
        videoLoader.AdRewarded += OnAdRewarded;
        World.Current.MemoryRanLow += OnLowMemory;
    }

    /// <summary>
    /// Must mirror Subscribe, or the video loader would go on sending later ads' events to this
    /// finished request.
    /// </summary>
    private void Unsubscribe()
    {
        LogAds("Unregister for events");
        videoLoader.AdFailedToLoad -= OnAdFailedToLoad;
        videoLoader.AdOpened -= OnAdOpened;
        videoLoader.AdClosed -= OnAdClosed;
        videoLoader.AdRewarded -= OnAdRewarded;
        World.Current.MemoryRanLow -= OnLowMemory;
    }

    private void OnLowMemory() => sawLowMemory = true;

    private void OnAdOpened()
    {
        LogAds("OnAdOpened");
        threadingUtil.RunOnEngineMainThread(waitIndicator.End);
    }

    private void OnAdFailedToLoad(IncentivizedAdResult result)
    {
        // Cancelled before the delivery, as the callback may ask the same video loader for its
        // next ad.
        videoLoader.CancelShowAd();
        LogAds($"Ad Failed To Load. {result}");
        LastAdRewardedArgs = DefaultAdRewardedEventArgs.Failure;
        Deliver(result);
    }

    private void OnAdClosed()
    {
        LogAds($"Scheduling ad close. LastAdRewardedArgs:{LastAdRewardedArgs}");
        hasAdClosed = true;
        waitIndicator.BlockInput();
        // A reward that came before the close is dispatched without delay; otherwise it gets 3
        // seconds to arrive.
        ScheduleDispatch(LastAdRewardedArgs is null ? RewardTimeoutSeconds : 0f);
    }

    private void OnAdRewarded(object? sender, AdRewardedEventArgs args)
    {
        LogAds($"Scheduling ad reward. _closed:{hasAdClosed}");
        LastAdRewardedArgs = args;
        // Before the close, the reward is only stored, and OnAdClosed dispatches it. After the
        // close, it cuts the wait short.
        if (hasAdClosed)
            ScheduleDispatch(0f);
    }

    private void ScheduleDispatch(float delaySeconds)
    {
        // Keeps at most one Dispatch pending: if the close scheduled it for 3 seconds and the
        // reward comes after 1, the new one without delay replaces it.
        threadingUtil.CancelRunLater(rewardTimeout);
        rewardTimeout = threadingUtil.RunLater(Dispatch, delaySeconds);
    }

    private void Dispatch()
    {
        // Silence until the timeout counts as a failure. In the switch below, Cancelled is tested
        // first, so it wins over Success.
        LastAdRewardedArgs ??= DefaultAdRewardedEventArgs.Failure;
        Deliver(
            LastAdRewardedArgs switch
            {
                { Cancelled: true } => IncentivizedAdResult.Canceled,
                { Success: true } => IncentivizedAdResult.Completed,
                _ => IncentivizedAdResult.NotCompleted,
            }
        );
    }

    private void Deliver(IncentivizedAdResult result)
    {
        if (!isLoading)
        {
            LogAds("Skipping callback delivery (callback already delivered.)");
            return;
        }

        // Cleared before the callback, so that the callback may call LoadVideo without the
        // "Already loading" exception.
        isLoading = false;
        Result = result;
        Unsubscribe();
        // A Dispatch left over from this load could otherwise end the next one.
        threadingUtil.CancelRunLater(rewardTimeout);

        // Before the callback, which may fail or start the next load.
        waitIndicator.End();
        LogAds("Delivering callback");
        callback?.Invoke(result);
    }

    private IQueueableMessage CreateWaitMessage()
    {
        var message = strings.Get("ad_wait_dialog_message", "Please wait...");
        var title = strings.Get("ad_wait_dialog_title", "Loading Video");
        // Without a factory, or when it returns null, a dialog with no buttons is used.
        return WaitMessageFactory?.CreateWaitMessage(message, title, cancelable: false)
            ?? new DialogMessage(message, title, yes: null, no: null, cancel: null);
    }

    private void OfferRetry()
    {
        // A missing connection takes precedence over low memory, so only one piece of advice is
        // given.
        var advice =
            ApplicationUtils.InternetReachability == Reachability.NotReachable ? " Check your internet connection and try again."
            : sawLowMemory ? " Please restart the app and try again."
            : "";
        var dialog = new DialogMessage(
            strings.Get("ad_failure_dialog_message", $"Sorry, no videos could be found to play.{advice}"),
            strings.Get("ad_failure_dialog_title", "Content Unavailable"),
            strings.Get("ad_failure_dialog_retry", "Retry"),
            strings.Get("ad_failure_dialog_no_retry", "Cancel"),
            cancel: null
        );
        // Index 0 puts the dialog ahead of the messages already waiting.
        messages.GameMessages.InsertMessage(
            0,
            dialog,
            answer =>
            {
                // Yes runs the same request again with its ad point and callbacks; every other
                // answer ends it with false.
                if (answer.Result == DialogResult.Yes)
                    LoadVideo();
                else
                    yesNoCallback?.Invoke(false);
            }
        );
    }

    private void LogAds(string message) => IssueManager.LogIssue(IssueType.Ads, $"{message}; Ad Point Name: {adPointName}");

    private sealed class State
    {
        public IWaitMessageHandler? WaitMessageFactory { get; set; }
    }
}
