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
                await RestoreAsync(item, product);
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
            QueuePreRegistrationThankYouDialog(item.GetRewardData(storeItemContext));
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

        var isOwned = IsDelivered(item, product);
        LogPurchases($"received notification from a pre registration reward: {product.ID}, owned: {isOwned}");
        if (!isOwned)
        {
            var reward = item.GetRewardData(storeItemContext);
            QueuePreRegistrationThankYouDialog(reward);
            rewardContext.Inventory.AwardInGame(item.ID, 1);
            reward.Apply(rewardContext, "pre registration reward");
            saveGameSource.SaveData();
        }

        // Last, so that the store reports the purchase again if the game ends before the reward is saved.
        product.ConsumePurchase();
    }

    /// <summary>The store's report leaves the item in the inventory, and the home page's step a transaction.</summary>
    private bool IsDelivered(IAPStoreItem item, InAppPurchase product) =>
        rewardContext.Inventory.OwnAny(item.ID) || rewardContext.Transactions.TransactionExists(product.UnconsumedTransactionID ?? "");

    private Task RestoreAsync(IAPStoreItem item, InAppPurchase product)
    {
        // The store may have delivered it during the wait; buying now would start a new purchase.
        if (string.IsNullOrEmpty(product.UnconsumedTransactionID))
            return Task.CompletedTask;

        if (IsDelivered(item, product) && !iapService.IsProductPurchaseCanceled(product.Product))
        {
            LogPurchases($"transaction already in save; consuming store receipt. productID={product.ProductID}");
            product.ConsumePurchase();
            return Task.CompletedTask;
        }

        var ended = new TaskCompletionSource();
        var reward = item.GetRewardData(storeItemContext);
        item.Purchase(storeItemContext, nameof(RestorePendingAndroidPreRegistrationPurchaseAsync), restoring: true)
            .HandlePurchaseResult(OnRestored, OnFailed, OnFailed);
        return ended.Task;

        void OnRestored()
        {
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
