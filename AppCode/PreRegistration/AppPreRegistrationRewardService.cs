using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Support;
using Lattix.Util.Collections;
using Lattix.Util.Notifications;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Rewards;

namespace PDLX.PreRegistration;

/// <summary>Turns the free product that the store gives to pre-registered players into their reward, once, and thanks them.</summary>
public sealed class AppPreRegistrationRewardService(
    NotificationCenter notificationCenter,
    AppConfiguration configuration,
    StoreItemContext storeItemContext,
    RewardDataContext rewardContext,
    ISaveGameSource saveGameSource,
    MessageQueueManager messages,
    RewardProcessingService rewards,
    IIAPService iapService,
    IWaitMessageHandler waitMessages,
    LicenseManager license
)
{
    private static readonly TimeSpan PollInterval = TimeSpan.FromMilliseconds(200);
    private static readonly TimeSpan ProductConfigurationWaitTimeout = TimeSpan.FromSeconds(90);

    /// <summary>Nobody has asked for the gift, so its delivery shows neither a wait message nor an error.</summary>
    private readonly StoreItemContext store = storeItemContext with { PurchaseResultFactory = new DefaultPurchaseResultFactory() };

    private PreRegistrationRewardConfiguration Config => configuration.PreRegistrationReward;

    /// <returns>False when the predicate still fails after the timeout.</returns>
    public static async Task<bool> WaitUntilAsync(
        Func<bool> predicate,
        TimeSpan timeout,
        TimeSpan pollInterval,
        CancellationToken cancellationToken
    )
    {
        var deadline = World.Time.GetUtcNow() + timeout;
        while (World.Time.GetUtcNow() < deadline)
        {
            cancellationToken.ThrowIfCancellationRequested();
            if (predicate())
                return true;

            await Task.Delay(pollInterval, World.Time, cancellationToken);
        }

        return predicate();
    }

    public void BecomeCurrentGame()
    {
        notificationCenter.AddObserver(OnPurchaseRestored, InAppPurchase.PurchaseRestoredNotification);
        LogPurchases("AppPreRegistrationRewardService initialized");
    }

    public void ResignCurrentGame() => notificationCenter.RemoveObserver(this);

    /// <summary>The home page's step: completes a pre-registration purchase that the store still holds.</summary>
    public async Task RestorePendingAndroidPreRegistrationPurchaseAsync(CancellationToken cancellationToken)
    {
        if (Config.Item is not { Product: { Consumable: true, UnconsumedTransactionID.Length: > 0 } product } item)
            return;

        if (license.CurrentEventIndex == 0)
        {
            LogPurchases($"defer until first race complete. productID={product.ProductID}");
            return;
        }

        using var cancellation = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        var waitMessage = waitMessages.CreateWaitMessage("Please wait", "Preparing rewards", cancelable: true);
        var isWaiting = true;
        messages.LowPriorityGameMessages.QueueMessage(waitMessage, _ => CancelWaiting());
        try
        {
            if (
                await WaitUntilAsync(
                    () => product.ProductConfiguration is not null,
                    ProductConfigurationWaitTimeout,
                    PollInterval,
                    cancellation.Token
                )
            )
                await DeliverAsync(item, product);
            else
                LogPurchases($"timed out waiting for product configuration. productID={product.ProductID}");
        }
        catch (OperationCanceledException)
        {
            LogPurchases($"cancelled. productID={product.ProductID}");
        }
        finally
        {
            isWaiting = false;
            waitMessages.HideWaitMessageWithExtremePrejudice(waitMessage);
        }

        void CancelWaiting()
        {
            if (isWaiting)
                cancellation.Cancel();
        }
    }

    /// <summary>For a store that has granted the reward by itself: only the thanks are left.</summary>
    public void OnIosPreRegistrationReward(Notification notification)
    {
        if (Config.Item is { } item)
            QueuePreRegistrationThankYouDialog(item.GetRewardData(store));
    }

    /// <summary>The reward's coins fly when the dialog is closed.</summary>
    public void QueuePreRegistrationThankYouDialog(RewardData reward) =>
        messages.GameMessages.QueueMessage(
            Config.MessageBody,
            Config.MessageTitle,
            yes: Config.MessageButton,
            no: null,
            callback: answer =>
            {
                if (answer.Result != DialogResult.Destroyed)
                    AsyncUtil.FireAndForget(rewards.DispenseCoinsAndProcessCompletionsAsync(reward));
            }
        );

    private static void LogPurchases(string message) => IssueManager.LogIssue(IssueType.IAP, message);

    private void OnPurchaseRestored(Notification notification)
    {
        if (notification.UserInfo.Get<IAPCompletionEventArgs>(InAppPurchase.PurchaseCompletionArgsKey) is not { Success: true })
            return;
        if (Config.Item is not { Product: { } product } item || notification.Sender != product)
            return;

        LogPurchases($"received notification from a pre registration reward: {product.ID}, owned: {IsDelivered(item, product)}");
        AsyncUtil.FireAndForget(DeliverAsync(item, product));
    }

    /// <summary>The item stays in the inventory, so that another payment of the store brings no second gift.</summary>
    private bool IsDelivered(IAPStoreItem item, InAppPurchase product) =>
        rewardContext.Inventory.OwnAny(item.ID) || rewardContext.Transactions.TransactionExists(product.UnconsumedTransactionID ?? "");

    /// <summary>Like everything that was paid for, the store keeps the gift until it is in the stored save.</summary>
    private Task DeliverAsync(IAPStoreItem item, InAppPurchase product)
    {
        if (IsDelivered(item, product) && !iapService.IsProductPurchaseCanceled(product.Product))
        {
            LogPurchases($"transaction already in save; consuming store receipt. productID={product.ProductID}");
            if (saveGameSource.SaveData().IsStored())
                product.ConsumePurchase();
            return Task.CompletedTask;
        }

        var ended = new TaskCompletionSource();
        var reward = item.GetRewardData(store);
        item.Purchase(store, nameof(RestorePendingAndroidPreRegistrationPurchaseAsync), restoring: true)
            .HandlePurchaseResult(OnDelivered, OnFailed, OnFailed);
        return ended.Task;

        void OnDelivered()
        {
            rewardContext.Inventory.AwardInGame(item.ID, 1);
            QueuePreRegistrationThankYouDialog(reward);
            ended.TrySetResult();
        }

        void OnFailed()
        {
            LogPurchases($"restore purchase failed. productID={product.ProductID}");
            ended.TrySetResult();
        }
    }
}
