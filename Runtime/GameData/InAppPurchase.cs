/*
 * Carries one store product through its purchase. LoadProduct takes in the store's details, and
 * PurchaseAsync either asks the service to buy ProductID or finishes a transaction left from
 * earlier. The outcome reaches OnPurchaseComplete, through ProductPurchaseComplete or straight
 * from the service's callback, where it resolves the waiting task or, when nobody waits, may be
 * announced by notification. ConsumePurchase has to follow a delivered consumable, because until
 * then the next PurchaseAsync finishes the remembered transaction instead of starting a new one.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Purchases;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>A product that is bought with money, as the platform's store knows it.</summary>
public class InAppPurchase : Item, IInAppPurchase, IInjectOnLoad
{
    /// <summary>Posted when the store has reported the product's details.</summary>
    public const string ProductLoadedNotification = "InAppPurchaseProductLoaded";

    /// <summary>A purchase was delivered that nobody was waiting for.</summary>
    public const string PurchaseRestoredNotification = "InAppPurchaseRestored";

    /// <summary>Holds the <see cref="IAPCompletionEventArgs"/> in that notification.</summary>
    public const string PurchaseCompletionArgsKey = "args";

    private const float EarlierPurchaseDelaySeconds = 0.1f;

    /// <summary>
    /// Set while a purchase is pending, so it also serves as the guard that admits one purchase at
    /// a time.
    /// </summary>
    private TaskCompletionSource<IAPCompletionEventArgs?>? awaitedPurchase;

    /// <summary>Shown instead of the store's price.</summary>
    public string? OverridePrice { get; set; }

    public double USDPrice { get; set; }

    public string? ProductID { get; set; }

    public bool Consumable { get; set; } = true;

    public string? UnconsumedTransactionID { get; private set; }

    /// <summary>In the player's language, like <see cref="Description"/>.</summary>
    public string? Name { get; private set; }

    public string? Description { get; private set; }

    public StoreProduct? Product { get; private set; }

    public ProductConfiguration? ProductConfiguration { get; private set; }

    public virtual InAppPurchaseValidity Validity => Product is null ? InAppPurchaseValidity.Invalid : InAppPurchaseValidity.Valid;

    /// <summary>Null as long as nobody knows it.</summary>
    public string? Price => string.IsNullOrEmpty(OverridePrice) ? Product?.Metadata.LocalizedPriceString : OverridePrice;

    [InjectedProperty]
    private IIAPService IAPService { get; set; } = null!;

    public double GetUSDPrice() => USDPrice;

    public void LoadProduct(StoreProduct? product)
    {
        // A null product makes Validity Invalid here, while the name, description and transaction
        // ID of an earlier load stay.
        Product = product;
        if (product is null)
            return;

        NotificationCenter.DefaultCenter.PostNotification(ProductLoadedNotification, this);
        (Name, Description) = (product.Metadata.LocalizedTitle, product.Metadata.LocalizedDescription);
        UnconsumedTransactionID = product.TransactionID;
    }

    public void ApplyProductConfiguration(ProductConfiguration? configuration) => ProductConfiguration = configuration;

    public Task<IAPCompletionEventArgs?> PurchaseAsync()
    {
        IssueManager.LogIssue(
            IssueType.IAP,
            $"purchasedCallback{(awaitedPurchase is null ? "=" : "!=")}null product={Product.ToDebugString()} productID={ProductID}"
        );
        // A second call during a pending purchase gets null at once and leaves the first caller's
        // task untouched.
        if (awaitedPurchase is not null)
            return Task.FromResult<IAPCompletionEventArgs?>(null);

        // The local keeps the task reachable for the return below, even if a completion clears the
        // field before that.
        var purchase = awaitedPurchase = new TaskCompletionSource<IAPCompletionEventArgs?>();
        try
        {
            if (Consumable && !string.IsNullOrEmpty(UnconsumedTransactionID) && Product is { } paid)
                ThreadingUtil.Instance.RunLater(
                    () => IAPService.CompletePurchasedProduct(paid, OnPurchaseComplete),
                    EarlierPurchaseDelaySeconds
                );
            else
                IAPService.PurchaseProduct(ProductID ?? "");
        }
        catch
        {
            // A purchase that failed to start would never complete, and would block further attempts.
            awaitedPurchase = null;
            throw;
        }

        return purchase.Task;
    }

    public void ProductPurchaseComplete(IAPCompletionEventArgs e)
    {
        if (!IsPurchaseEventForThisProduct(e))
            return;

        IssueManager.LogIssue(IssueType.IAP, $"product={Product.ToDebugString()} productID={ProductID}");
        ThreadingUtil.Instance.RunOnEngineMainThread(() => OnPurchaseComplete(e), waitForCompletion: true);
    }

    /// <summary>
    /// The store may report either its general or its own specific ID, so one match is enough; an
    /// event without a product or definition matches nothing.
    /// </summary>
    public virtual bool IsPurchaseEventForThisProduct(IAPCompletionEventArgs e) =>
        e.Product?.Definition is { } definition && (ProductID == definition.Id || ProductID == definition.StoreSpecificId);

    public void ConsumePurchase()
    {
        IssueManager.LogIssue(IssueType.IAP, $"product={Product.ToDebugString()} productID={ProductID}");
        // Forgotten even when no product is loaded, in which case the service is not told.
        UnconsumedTransactionID = null;
        if (Product is not null)
            IAPService.ConsumePurchase(Product);
    }

    private void OnPurchaseComplete(IAPCompletionEventArgs e)
    {
        IssueManager.LogIssue(
            IssueType.IAP,
            $"e={e} product={Product.ToDebugString()} productID={ProductID} purchaseTcs={awaitedPurchase is not null} Validity={Validity}"
        );
        // An event without a transaction ID, such as a failure may be, must not erase one that
        // still awaits consumption.
        if (!string.IsNullOrEmpty(e.Product?.TransactionID))
            UnconsumedTransactionID = e.Product.TransactionID;

        if (awaitedPurchase is { } purchase)
        {
            // Cleared before SetResult, which can run the awaiting code synchronously: if that
            // code buys again, it would otherwise be turned away with null.
            awaitedPurchase = null;
            // Failures resolve the task too, so the awaiting code has to check Success.
            purchase.SetResult(e);
        }
        else if (e.Success && Validity == InAppPurchaseValidity.Valid)
        {
            NotificationCenter.DefaultCenter.PostNotification(
                PurchaseRestoredNotification,
                this,
                new Dictionary<string, object?> { [PurchaseCompletionArgsKey] = e }
            );
        }
    }
}
