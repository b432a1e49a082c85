using Lattix.Saving;
using Lattix.Util.Notifications;
using Lattix.Util.VKS;
using PDLX.Crates;
using PDLX.Services;
using PDLX.StateMachine.Game;

namespace PDLX.Rewards;

/// <summary>
/// Presents rewards in order: the crates that the player holds, dialogs for new projects and parts, flying coins, and finished
/// restorations. Callers finalise and apply a reward first; only <see cref="GrantConfigRewardPrepareAndDispenseAsync"/> does it all.
/// </summary>
public sealed class RewardProcessingService
{
    private readonly CrateService crates;
    private readonly RewardFinalizer finalizer;
    private readonly RewardCoins coins;
    private readonly UnlockAnnouncer announcer;
    private readonly ToastService toasts;
    private readonly PDLXRewardDataContext context;
    private Task lastRun = Task.CompletedTask;
    private int menuExits;

    public RewardProcessingService(
        CrateService crates,
        RewardFinalizer finalizer,
        RewardCoins coins,
        UnlockAnnouncer announcer,
        ToastService toasts,
        PDLXRewardDataContext context,
        NotificationCenter notifications
    )
    {
        this.crates = crates;
        this.finalizer = finalizer;
        this.coins = coins;
        this.announcer = announcer;
        this.toasts = toasts;
        this.context = context;
        notifications.AddObserver(Cancel, MainMenuState.MainMenuExitNotification);
        notifications.AddObserver(Cancel, AbstractSaveManager.CurrentGameWillChangeNotification);
    }

    /// <summary>The dialog for a newly started restoration has appeared.</summary>
    public event Action? NewCarUnlockShown
    {
        add => announcer.NewCarUnlockShown += value;
        remove => announcer.NewCarUnlockShown -= value;
    }

    public event Action? CarRestorationCompletedShown
    {
        add => announcer.CarRestorationCompletedShown += value;
        remove => announcer.CarRestorationCompletedShown -= value;
    }

    /// <summary>The dialog for a new part has appeared.</summary>
    public event Action? DefaultRewardShown
    {
        add => announcer.DefaultRewardShown += value;
        remove => announcer.DefaultRewardShown -= value;
    }

    /// <summary>A presentation has run to its end while the player stayed in the menu.</summary>
    public event Action? PostProcessPostDispenseRewards;

    /// <summary>A presentation is over, also one that was cut short.</summary>
    public event Action<RewardData?>? PostDispenseCoinsAndProcessCompletions;

    /// <summary>The reward with its tokens replaced by what they stand for; the same object when it has none.</summary>
    /// <param name="context">A car's stats; without them rewards per shine stay as they are.</param>
    public RewardData FinalizeRewardData(RewardData rewards, EvaluatorVariables? context = null) => finalizer.Convert(rewards, context);

    /// <summary>After all earlier runs: opens every crate that the player holds, then presents their contents and whatever else is pending.</summary>
    /// <param name="presentationRewards">Already applied; presented together with the crates' contents.</param>
    public Task ProcessAllRewardsAsync(RewardData? presentationRewards = null) =>
        lastRun = ProcessAllRewardsAfterPredecessorAsync(lastRun, presentationRewards);

    /// <summary>Opens one crate now, outside the queue of runs, and presents its contents.</summary>
    public void ProcessCrateAsync(Crate crate) =>
        AsyncUtil.FireAndForget(
            crates.ProcessCrateAsync(
                crate,
                PrepareToDispenseCoinsPerRewardEntry,
                OnCrateCardDismissed,
                rewards => AsyncUtil.FireAndForget(DispenseCoinsAndProcessCompletionsAsync(rewards))
            )
        );

    /// <summary>Finalises, applies and presents a configured reward. One that cannot be applied is not presented.</summary>
    public async Task GrantConfigRewardPrepareAndDispenseAsync(RewardData? rawRewards, string applySource)
    {
        var rewards = FinalizeRewardData(new RewardData(rawRewards ?? []));
        if (rewards.Count == 0 || !rewards.Apply(context, applySource))
            return;

        PrepareToDispenseCoinsFromReward(rewards);
        await DispenseCoinsAndProcessCompletionsAsync(rewards);
    }

    /// <summary>Presents a reward that has been applied and whose coins have been prepared.</summary>
    /// <param name="rewards">Null presents only pending parts and projects.</param>
    public async Task DispenseCoinsAndProcessCompletionsAsync(RewardData? rewards)
    {
        var exitsAtStart = menuExits;
        var unseenPartIds = coins.GetUnseenPartIds();
        await announcer.ProcessNewlyStartedRestorationProjectsAsync();
        if (menuExits == exitsAtStart)
            await announcer.ProcessNewlyEarnedPartsAsync();
        if (rewards is not null)
        {
            coins.PrepareDeferred(rewards, unseenPartIds);
            announcer.ShowRestorationProgressToasts(rewards);
            await DispensePreparedCoinsFromRewardAsync(rewards);
        }

        await toasts.WaitForAllToastsAsync();
        if (menuExits == exitsAtStart)
        {
            await announcer.ProcessNewlyCompleteRestorationProjectsAsync();
            PostProcessPostDispenseRewards?.Invoke();
        }

        PostDispenseCoinsAndProcessCompletions?.Invoke(rewards);
    }

    /// <summary>Queues one flight for each coin type in the reward.</summary>
    /// <param name="source">Where the coins start.</param>
    /// <param name="overrideRewardAmounts">Replaces every amount unless it is negative; 0 withdraws the queued flights of these types.</param>
    public void PrepareToDispenseCoinsFromReward(RewardData? rewards, SceneObject? source = null, int overrideRewardAmounts = -1) =>
        coins.Prepare(rewards, source, overrideRewardAmounts);

    /// <summary>Withdraws the flights that were queued for a reward which will not be presented after all.</summary>
    public void CancelPreparedCoins(RewardData? rewards) => coins.Cancel(rewards);

    /// <summary>Queues one flight for each entry. A negative entry withdraws the flight of its amount.</summary>
    public void PrepareToDispenseCoinsPerRewardEntry(RewardData? rewards) => coins.PreparePerEntry(rewards);

    /// <summary>Flies all queued coins, provided that the reward has any.</summary>
    public Task DispensePreparedCoinsFromRewardAsync(RewardData? rewards) => coins.DispenseAsync(rewards);

    /// <summary>Flies the queued coins of one card of a crate.</summary>
    public Task DispenseCoinsForCrateSlotResultAsync(CrateSlotResult? slotResult) => coins.DispenseAsync(slotResult);

    /// <summary>Presentations under way leave new parts and finished restorations for the next visit to the menu.</summary>
    public void Cancel(Notification notification) => menuExits++;

    private async Task ProcessAllRewardsAfterPredecessorAsync(Task predecessor, RewardData? presentationRewards)
    {
        await predecessor.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        var rewards = await ProcessCratesAsync();
        await DispenseCoinsAndProcessCompletionsAsync(rewards.AddRange(presentationRewards));
    }

    private async Task<RewardData> ProcessCratesAsync()
    {
        var (contents, exitsAtStart) = (new RewardData(), menuExits);
        bool hasMoreRewards;
        do
        {
            hasMoreRewards = false;
            await crates.ProcessNextCrateAsync(OnRewardsAwarded, OnCrateCardDismissed, rewards => contents.AddRange(rewards));
        } while (hasMoreRewards && menuExits == exitsAtStart);
        return contents;

        void OnRewardsAwarded(RewardData rewards)
        {
            PrepareToDispenseCoinsPerRewardEntry(rewards);
            hasMoreRewards = true;
        }
    }

    private void OnCrateCardDismissed(CrateSlotResult? slot) => AsyncUtil.FireAndForget(DispenseCoinsForCrateSlotResultAsync(slot));
}
