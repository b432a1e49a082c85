/*
 * Looks through the consumable products that still carry an unconsumed transaction ID. A purchase
 * that the save game already records is only consumed, a cancelled one goes through Purchase
 * without a question, and the others are offered to the player together in one message.
 * HasUnconsumedInAppPurchases only tells whether there is a candidate, while
 * ReportUnconsumedInAppPurchases does the work and answers through onComplete. A product that
 * cannot be handled yet stays unconsumed, so a later call can find it again.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;

namespace Lattix.Purchases;

/// <summary>Finds what players have paid for and never received, such as when the game ended in between, and offers to deliver it.</summary>
public sealed class LostIAPConsumer(
    MessageQueueManager messageQueueManager,
    IAppConfiguration appConfiguration,
    IIAPService iapService,
    ISaveGameSource saves
)
{
    /// <summary>
    /// A lazy query: each enumeration applies the filter anew, so a product drops out once its
    /// transaction ID is empty.
    /// </summary>
    private IEnumerable<IInAppPurchase> UnconsumedProducts =>
        appConfiguration.InAppPurchases.Where(static product =>
            product.Consumable && !string.IsNullOrEmpty(product.UnconsumedTransactionID)
        );

    /// <summary>
    /// Asks for the same two things as FindLostItem, a single matching offer and a loaded
    /// configuration. It looks at neither cancellation nor the save game's record, so it can be
    /// true for a purchase that is then settled without a question.
    /// </summary>
    public bool HasUnconsumedInAppPurchases(StoreItemContext storeItemContext)
    {
        foreach (var product in UnconsumedProducts.Where(product => FindStoreItemForIap(product, storeItemContext) is not null))
        {
            if (IsConfigured(product, "HasUnconsumed until product configuration loads"))
            {
                IssueManager.LogIssue(IssueType.IAP, $"true {product.Product.ToDebugString()}");
                return true;
            }
        }

        IssueManager.LogIssue(IssueType.IAP, "false");
        return false;
    }

    /// <param name="onComplete">Receives what was delivered, once.</param>
    public void ReportUnconsumedInAppPurchases(StoreItemContext storeItemContext, Action<IReadOnlyList<IStoreItem>> onComplete)
    {
        IssueManager.LogIssue(IssueType.IAP, "Start report");
        // ToArray fixes the set before FindLostItem runs, since that method can consume purchases
        // and so change what the filter matches. OfType drops the nulls.
        IStoreItem[] unconsumed =
        [
            .. UnconsumedProducts.ToArray().Select(product => FindLostItem(product, storeItemContext)).OfType<IStoreItem>(),
        ];
        if (unconsumed.Length == 0)
        {
            // Here onComplete runs before the method returns; otherwise it waits for the player's
            // answer.
            onComplete([]);
            return;
        }

        IssueManager.LogIssue(
            IssueType.IAP,
            $"found unconsumed items: {{{string.Join(", ", unconsumed.Select(item => Describe(item, storeItemContext)))}}}"
        );
        var question =
            unconsumed.Length == 1
                ? "There is a pending purchase. Would you like to apply it to your account now?"
                : $"There are {unconsumed.Length} pending purchases. Would you like to apply them to your account now?";
        messageQueueManager.GameMessages!.QueueMessage(
            question,
            title: "",
            answer =>
            {
                Log.D($"{nameof(LostIAPConsumer)}.{nameof(ReportUnconsumedInAppPurchases)} message result:{answer.Result}");
                // Any answer but Yes leaves the purchases unconsumed, so a later report can offer
                // them again.
                if (answer.Result == DialogResult.Yes)
                    Deliver(unconsumed, storeItemContext, onComplete);
                else
                    onComplete([]);
            }
        );
    }

    /// <summary>Null when several offer the product: nobody can tell which of them the player meant.</summary>
    public IStoreItem? FindStoreItemForIap(IInAppPurchase iap, StoreItemContext storeItemContext)
    {
        // Two matches are enough to know that the choice is unclear. With three matching offers
        // the search stops at the second, the length is 2, and the result is null.
        IStoreItem[] offers =
        [
            .. appConfiguration.Store.Where(item => item.Product == iap && item.IsAvailable(storeItemContext, null)).Take(2),
        ];
        if (offers.Length > 1)
            IssueManager.LogIssue(IssueType.IAP, $"Multiple store items found for IAP with product ID {iap.ProductID}");
        return offers.Length == 1 ? offers[0] : null;
    }

    private static void Deliver(IStoreItem[] items, StoreItemContext storeItemContext, Action<IReadOnlyList<IStoreItem>> onComplete)
    {
        // The full count is set before the first purchase, so a result that comes at once cannot
        // end the countdown early. With three items of which one fails, outstanding goes from 3 to
        // 0 and onComplete receives the other two.
        var outstanding = items.Length;
        var delivered = items.ToList();
        foreach (var item in items)
        {
            item.Purchase(storeItemContext, "PreviousUnconsumedPurchase", restoring: true).HandlePurchaseResult(CountDown, Fail, Fail);

            // The item is removed before the countdown, because the last countdown hands the list
            // to onComplete.
            void Fail()
            {
                delivered.Remove(item);
                CountDown();
            }
        }

        void CountDown()
        {
            if (--outstanding == 0)
                onComplete(delivered);
        }
    }

    /// <summary>
    /// False puts the product off rather than giving it up: nothing is consumed, and a later call
    /// checks it again.
    /// </summary>
    private static bool IsConfigured(IInAppPurchase product, string deferred)
    {
        if (product.ProductConfiguration is not null)
            return true;

        IssueManager.LogIssue(IssueType.IAP, $"defer {deferred}. productID={product.ProductID}");
        return false;
    }

    private static string Describe(IStoreItem item, StoreItemContext storeItemContext)
    {
        var product = item.Product is { } iap
            ? $"consumable={iap.Consumable} productID={iap.ProductID} unconsumedTransactionID={iap.UnconsumedTransactionID} ID={iap.ID}"
            : "NULL";
        return $"[{item.GetType().Name} price={string.Join(" + ", item.GetDisplayPrice(storeItemContext))} product={product}]";
    }

    /// <summary>Finds a paid purchase to offer to the player. Those that need no question are settled here.</summary>
    /// <returns>Null when there is nothing to deliver now.</returns>
    private IStoreItem? FindLostItem(IInAppPurchase product, StoreItemContext storeItemContext)
    {
        // Cancellation overrides the save game's record: a cancelled purchase skips the branch
        // below even when its transaction exists there.
        var isCanceled = iapService.IsProductPurchaseCanceled(product.Product);
        if (!isCanceled && storeItemContext.SaveGame.Transactions.TransactionExists(product.UnconsumedTransactionID!))
        {
            // The save after the purchase may have failed, so the goods are not safe until one succeeds.
            if (!saves.SaveData().IsStored())
                return null;

            IssueManager.LogIssue(IssueType.IAP, $"exists in saveGame but was not consumed. Consuming. {product.Product.ToDebugString()}");
            // The goods are in the stored save already, so only the store still has to be told.
            product.ConsumePurchase();
            return null;
        }

        if (
            FindStoreItemForIap(product, storeItemContext) is not { } item
            || !IsConfigured(product, "unconsumed restore until product configuration loads")
        )
            return null;
        if (!isCanceled)
            return item;

        IssueManager.LogIssue(
            IssueType.IAP,
            $"canceled purchase. Consuming receipt. id={product.ID} UncomsumedTransactionID={product.UnconsumedTransactionID} productID={product.ProductID}"
        );
        // No handlers are passed, and the null that follows keeps the item out of both the
        // question and the list for onComplete.
        item.Purchase(storeItemContext, "CanceledPurchase", restoring: true).HandlePurchaseResult(null, null, null);
        return null;
    }
}
