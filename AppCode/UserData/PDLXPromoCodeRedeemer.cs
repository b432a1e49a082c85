/*
 * Pays the promo-code rewards that wait in the save game as unclaimed transactions, and supplies
 * the hooks that the base class calls. ClaimPromoCodes starts a payment only while the menu is
 * ready, whereas ProcessPendingPromoCodesAsync can be called directly and does not check that.
 * ClaimPendingPromoRewards does the bookkeeping: it applies each reward, marks its transaction as
 * claimed and returns the total, which then goes to the reward service. Remote configuration
 * counts as a source of codes, so the wait for sources ends with its notification or with a
 * timeout.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.Rewards;
using PDLX.Services;

namespace PDLX.UserData;

/// <summary>Redeems the game's promo-code links, and pays their rewards once the home page can show them.</summary>
public sealed class PDLXPromoCodeRedeemer : PromoCodeRedeemer
{
    public const string LinkPrefix = "vkpdlx://codes?";

    private const float CodeSourcesReadyTimeoutSeconds = 5f;
    private const float ToastSeconds = 4f;

    private readonly ISaveGameBase saveGame;
    private readonly Lazy<RewardProcessingService> rewards;
    private readonly RewardDataContext rewardContext;
    private readonly MessageQueueManager messages;
    private readonly ToastService toasts;
    private readonly IRemoteConfigFetcher remoteConfig;
    /// <summary>
    /// Completed by the first remote configuration that is applied and never reset, so later waits
    /// end at once.
    /// </summary>
    private readonly TaskCompletionSource codeSourcesReady = new();
    private bool isMenuReady;

    public PDLXPromoCodeRedeemer(
        ISaveGameBase saveGame,
        IAppConfiguration configuration,
        ISaveGameSource saveGameSource,
        Lazy<RewardProcessingService> rewards,
        RewardDataContext rewardContext,
        MessageQueueManager messages,
        ToastService toasts,
        IRemoteConfigFetcher remoteConfig,
        NotificationCenter notificationCenter
    )
        : base(saveGame, configuration, saveGameSource)
    {
        this.saveGame = saveGame;
        this.rewards = rewards;
        this.rewardContext = rewardContext;
        this.messages = messages;
        this.toasts = toasts;
        this.remoteConfig = remoteConfig;
        notificationCenter.AddObserver(OnRemoteConfigApplied, BaseRemoteConfigFetcher.RemoteConfigAppliedNotification);
    }

    /// <summary>Rewards of codes have been paid.</summary>
    public event Action? PromoCodeRedeemed;

    protected override string PromoCodeURLPrefix => LinkPrefix;

    /// <summary>Remote configuration can add codes.</summary>
    protected override bool AreCodeSourcesReady =>
        remoteConfig.ConfigFetchState is RemoteConfigFetchState.Success or RemoteConfigFetchState.Fail;

    /// <summary>While the menu is not ready, rewards wait in the save game for the home page's next start.</summary>
    public void SetMenuReady(bool ready) => isMenuReady = ready;

    public async Task ProcessPendingPromoCodesAsync()
    {
        // Claiming comes before dispensing, so the rewards are already applied and marked when the
        // reward service gets them.
        var reward = ClaimPendingPromoRewards();
        if (reward.Count == 0)
            return;

        rewards.Value.PrepareToDispenseCoinsFromReward(reward);
        await rewards.Value.DispenseCoinsAndProcessCompletionsAsync(reward);
    }

    /// <returns>Everything that was paid. A reward stays unclaimed while any part of it would be refused.</returns>
    public RewardData ClaimPendingPromoRewards()
    {
        var paid = new RewardData();
        // ToList copies the matches first, so that claiming a transaction inside the loop cannot
        // disturb the enumeration.
        foreach (
            var transaction in saveGame
                .Transactions.GetUnclaimedTransactions()
                .Where(static pending => pending.Source == PDLXPromoCode.PromoCodeCategory)
                .ToList()
        )
        {
            // Looks at the whole reward before any of it is applied. If one part is refused, the
            // transaction stays unclaimed for a later call, and the loop goes on to the other
            // codes.
            if (transaction.Contents.FindRefused(rewardContext) is { } full)
            {
                toasts.ShowToast($"Spend some {full.Type.GetConfiguration().DisplayName} to receive your code's reward.", ToastSeconds);
                continue;
            }

            if (!transaction.Contents.Apply(rewardContext, PDLXPromoCode.PromoCodeCategory))
            {
                Log.W($"The reward of promo code '{transaction.Identifier}' cannot be paid.");
                continue;
            }

            // Comes only after Apply has succeeded. Without this mark the next call would find the
            // transaction again and pay it twice.
            saveGame.Transactions.ClaimTransaction(transaction);
            paid.AddRange(transaction.Contents);
        }

        // Raised once for the whole batch, when the paid transactions are already claimed.
        if (paid.Count > 0)
            PromoCodeRedeemed?.Invoke();
        return paid;
    }

    /// <summary>
    /// WhenAny does not tell which task has ended, so completion is no proof that the configuration
    /// has arrived.
    /// </summary>
    protected override Task WaitForCodeSourcesReadyAsync() =>
        Task.WhenAny(codeSourcesReady.Task, Task.Delay(TimeSpan.FromSeconds(CodeSourcesReadyTimeoutSeconds), World.Time));

    protected override void ClaimPromoCodes()
    {
        // The claim runs synchronously, up to the first await; only the dispensing can outlast
        // this call.
        if (isMenuReady)
            AsyncUtil.FireAndForget(ProcessPendingPromoCodesAsync());
    }

    protected override void DisplayErrorMessage(PromoCodeResult result) =>
        messages.GameMessages.QueueAlert(result.GetErrorMessage(), result.GetErrorTitle());

    /// <summary>
    /// TrySetResult tolerates further notifications, where SetResult would throw on the second.
    /// </summary>
    private void OnRemoteConfigApplied(Notification notification) => codeSourcesReady.TrySetResult();
}
