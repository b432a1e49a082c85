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

        var playerCancelled = new TaskCompletionSource();
        var waitMessage = waitMessages.CreateWaitMessage("Please wait", "Preparing rewards", cancelable: true);
        messages.LowPriorityGameMessages.QueueMessage(waitMessage, _ => playerCancelled.SetResult());
        try
        {
            if (
                await WaitForProductConfigurationAsync(
                    product,
                    () => playerCancelled.Task.IsCompleted || cancellationToken.IsCancellationRequested
                )
            )
                await RestoreAsync(item, product);
        }
        finally
        {
            waitMessages.HideWaitMessageWithExtremePrejudice(waitMessage);
        }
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

    private static async Task<bool> WaitForProductConfigurationAsync(InAppPurchase product, Func<bool> isCancelled)
    {
        var deadline = World.Time.GetUtcNow() + ProductConfigurationWaitTimeout;
        while (product.ProductConfiguration is null && !isCancelled() && World.Time.GetUtcNow() < deadline)
            await Task.Delay(PollInterval, World.Time);

        if (isCancelled())
            LogPurchases($"cancelled. productID={product.ProductID}");
        else if (product.ProductConfiguration is null)
            LogPurchases($"timed out waiting for product configuration. productID={product.ProductID}");
        else
            return true;

        return false;
    }

    private void OnPurchaseRestored(Notification notification)
    {
        if (notification.UserInfo.Get<IAPCompletionEventArgs>(InAppPurchase.PurchaseCompletionArgsKey) is not { Success: true })
            return;
        if (Config.Item is not { Product: { } product } item || notification.Sender != product)
            return;

        var isOwned = rewardContext.Inventory.OwnAny(item.ID);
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

    private Task RestoreAsync(IAPStoreItem item, InAppPurchase product)
    {
        // The store may have delivered it during the wait; buying now would start a new purchase.
        if (product.UnconsumedTransactionID is not { Length: > 0 } transactionID)
            return Task.CompletedTask;

        var isDelivered = rewardContext.Transactions.TransactionExists(transactionID) || rewardContext.Inventory.OwnAny(item.ID);
        if (isDelivered && !iapService.IsProductPurchaseCanceled(product.Product))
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
