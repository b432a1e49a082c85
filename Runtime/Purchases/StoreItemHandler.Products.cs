/*
 * Takes a real-money purchase from the first save check to the confirmation at the store.
 * StartProductPurchase returns a deferred result at once, BuyAsync runs the steps, and
 * PurchaseProductAsync finishes the result, also after an exception. The transaction ID in the
 * save game makes delivery repeatable: goods are awarded only while it is missing, and a delivered
 * purchase is consumed only once it is recorded and stored. A reload of the save game during an
 * await sets a flag on the purchase, which is checked after the waits.
 */
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util.Time;

namespace Lattix.Purchases;

/// <summary>
/// Real-money purchases. The store keeps a purchase pending until the game confirms its delivery, which it does only once the goods are in
/// the stored save.
/// </summary>
public abstract partial class StoreItemHandler
{
    private IPurchaseResult StartProductPurchase(ProductPurchase purchase)
    {
        var results = purchase.Context.PurchaseResultFactory;
        // A failed check ends the attempt before the store is asked for anything.
        if (saveGameSource.PreCheckSaveData() is var check && !check.IsSuccess())
            return results.CreateSaveErrorPurchaseResult(check, purchaseCompleted: false);

        IapDebugLog($"{purchase} CreateDeferredPurchaseResult");
        var result = results.CreateDeferredPurchaseResult();
        AsyncUtil.FireAndForget(PurchaseProductAsync(purchase, result));
        return result;
    }

    private async Task PurchaseProductAsync(ProductPurchase purchase, IDeferredPurchaseResult result)
    {
        Outcome outcome;
        // Subscribed around the whole of BuyAsync, so that a reload during any of its awaits is
        // noticed.
        saveGameSource.DataWillReload += purchase.OnDataWillReload;
        try
        {
            outcome = await BuyAsync(purchase);
        }
        catch (Exception failure)
        {
            IapDebugLog(failure.ToString());
            EngineLog.Exception(failure);
            // The caller holds only the deferred result, so an exception has to become an outcome
            // or that result would stay open.
            outcome = new Outcome(DeferredPurchaseResultState.Failure, new IAPCompletionEventArgs(purchase.Product.Product, failure));
        }
        finally
        {
            saveGameSource.DataWillReload -= purchase.OnDataWillReload;
        }

        result.Finish(outcome.State, outcome.Completion);
    }

    private async Task<Outcome> BuyAsync(ProductPurchase purchase)
    {
        // The transaction may have been consumed since the restore was offered, and then there is
        // nothing left to restore.
        if (purchase.IsRestoring && string.IsNullOrEmpty(purchase.Product.UnconsumedTransactionID))
            return Cancel($"{purchase} has been delivered meanwhile");
        // A restored purchase is paid already, so neither the save before payment nor the clearing
        // of an earlier transaction applies to it.
        if (!purchase.IsRestoring)
        {
            if (await SaveFirstAsync(purchase) is { } obstacle)
                return obstacle;

            // Follows the successful save, because a purchase may be consumed only when its goods
            // are stored.
            ConfirmDelivered(purchase);
        }

        var completion = await purchase.Product.PurchaseAsync();
        // Checked before the completion, since the goods would go into a save game that is gone.
        // Nothing is consumed here, so a payment that was made stays pending in the store.
        if (purchase.IsDataReloaded)
            return Cancel("Cancelled due to data reload during purchase");
        if (completion is null)
            return Cancel($"{purchase} Finish:Cancel, not started");

        IapDebugLog($"onComplete {purchase} result={completion}");
        // Success also covers a purchase that was cancelled externally; DeliverAsync tells the two
        // apart by Purchased.
        if (completion.Success)
            return await DeliverAsync(purchase, completion);
        if (completion.Canceled)
            return Cancel($"onComplete {purchase} Finish:Cancel");

        IapDebugLog($"onComplete {purchase} Finish:Failure");
        EngineLog.Error($"Error during IAP of {purchase.Product.ID}. {completion}");
        return new Outcome(DeferredPurchaseResultState.Failure, completion);
    }

    /// <returns>Null when the purchase may go on.</returns>
    private async Task<Outcome?> SaveFirstAsync(ProductPurchase purchase)
    {
        var saved = await saveGameSource.SaveDataAsync(synchronize: true, force: true);
        if (purchase.IsDataReloaded)
            return Cancel("Cancelled due to data reload during pre-purchase synchronization");
        // Stricter than the check after the payment: before it, stopping is still possible, so
        // anything but Success ends the attempt.
        if (saved == AbstractSaveManager.SaveSyncResult.Success)
            return null;

        IapDebugLog($"Cancelled due to non-success pre-purchase synchronization result {saved}");
        return new Outcome(
            DeferredPurchaseResultState.Failure,
            new IAPCompletionEventArgs(success: false, purchase.Product.Product, "unable to save game")
        );
    }

    /// <summary>Confirms a purchase that was already delivered, which would otherwise be mistaken for the new one.</summary>
    private static void ConfirmDelivered(ProductPurchase purchase)
    {
        var product = purchase.Product;
        // A purchase missing from the save game is not consumed, because its goods are still owed,
        // and a cancelled one is left for DeliverAsync, which removes its transaction. If the
        // store's purchase data is missing, it counts as not cancelled.
        if (
            product.UnconsumedTransactionID is { Length: > 0 } transactionID
            && product.Product?.Purchase is not { IsCanceled: true }
            && purchase.Context.SaveGame.Transactions.TransactionExists(transactionID)
        )
            product.ConsumePurchase();
    }

    private async Task<Outcome> DeliverAsync(ProductPurchase purchase, IAPCompletionEventArgs completion)
    {
        var (product, saveGame) = (purchase.Product, purchase.Context.SaveGame);
        var transactionID =
            product.UnconsumedTransactionID
            ?? throw new InvalidOperationException($"The store has named no transaction for {product.ProductID}.");
        var state = completion.Purchased ? DeferredPurchaseResultState.Success : DeferredPurchaseResultState.Failure;
        // An external cancellation takes the transaction out of the save game. A transaction that
        // is recorded already, as after an earlier save that failed, is not awarded twice but
        // still goes on to be saved and consumed.
        if (!completion.Purchased)
            saveGame.Transactions.RemoveTransaction(transactionID);
        else if (!saveGame.Transactions.TransactionExists(transactionID))
            Award(purchase, transactionID, completion);
        IapDebugLog($"onComplete {purchase} Finish:{(completion.Purchased ? "Success" : "Externally Canceled")}");

        // When another save game has become current, saving would not store this one, so it is
        // skipped; the record check below then decides.
        var saved =
            saveGameSource.CurrentSaveGameBase == saveGame
                ? await saveGameSource.SaveDataAsync(synchronize: true, force: true)
                : AbstractSaveManager.SaveSyncResult.Success;
        // Asks the save game that is current after the await, which may not be the one that
        // received the goods. If the goods were awarded but the save ended in SyncConflict, the
        // record exists and the purchase still stays pending; a later restore then finds the
        // record and skips the award.
        var isRemembered = saveGameSource.CurrentSaveGameBase?.Transactions.TransactionExists(transactionID) == true;
        if (completion.Purchased && isRemembered && IsSafelyStored(saved))
            product.ConsumePurchase();

        // Unlike the other cancellations, this one keeps the completion, so the caller can see
        // what the store reported.
        return purchase.IsDataReloaded
            ? Cancel("Cancelled due to data reload during post-purchase synchronization") with
            {
                Completion = completion,
            }
            : new Outcome(state, completion);
    }

    /// <summary>A refused save has written nothing, and a conflict may still be settled in favour of the other save game.</summary>
    private static bool IsSafelyStored(AbstractSaveManager.SaveSyncResult result) =>
        result.GetSaveResult().IsStored() && result != AbstractSaveManager.SaveSyncResult.SyncConflict;

    private void Award(ProductPurchase purchase, string transactionID, IAPCompletionEventArgs completion)
    {
        var product = purchase.Product;
        // Without store metadata the transaction gets no currency code and a currency price of 0.
        var metadata = product.Product?.Metadata;
        var transaction = new TransactionData(transactionID, GameTime.Now)
        {
            Source = $"{purchase.Location}:{product.ProductID}",
            UsdPrice = product.GetUSDPrice(),
            CurrencyCode = metadata?.IsoCurrencyCode,
            CurrencyPrice = (double)(metadata?.LocalizedPrice ?? 0m),
            ProductID = product.ProductID,
        };
        transaction.MarkVerified(completion.PurchaseDate);
        AwardGoods(purchase.Context, transaction, completion);
        // Recorded only after AwardGoods has returned: if that throws, the transaction stays
        // unrecorded and the purchase unconsumed, so it can be restored later.
        purchase.Context.SaveGame.Transactions.AddTransaction(transaction);
        LattixAnalyticsEvents.StoreItemPurchased(owner, []);
    }

    private Outcome Cancel(string reason)
    {
        IapDebugLog(reason);
        return new Outcome(DeferredPurchaseResultState.Cancel, null);
    }

    private sealed record Outcome(DeferredPurchaseResultState State, IAPCompletionEventArgs? Completion);

    private sealed record ProductPurchase(IInAppPurchase Product, StoreItemContext Context, string Location, bool IsRestoring)
    {
        /// <summary>The save game that was to receive the goods is gone.</summary>
        public bool IsDataReloaded { get; private set; }

        /// <summary>
        /// The flag is never reset, so a check after a later await still sees an earlier reload.
        /// </summary>
        public void OnDataWillReload() => IsDataReloaded = true;

        public override string ToString() => $"productID={Product.ID} product={Product.Product.ToDebugString()}";
    }
}
