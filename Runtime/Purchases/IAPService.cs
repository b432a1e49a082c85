/*
 * Connects to the store on the first product request, then passes on product lists and purchases
 * as events. The listener hands the store's callbacks to this class; the controller they bring is
 * needed for buying and confirming. A reported purchase runs through ProcessPurchase, where
 * CompletePurchasedProduct yields the outcome and PurchaseCompleted announces it. Whoever handles
 * that event may call ConsumePurchase, during the report or later, and this decides how the store
 * is answered.
 */
using Lattix.Analytics;

namespace Lattix.Purchases;

/// <inheritdoc cref="IIAPService"/>
public class IAPService(Func<IStoreModule> purchasingModuleFactory, IEnginePurchasingInitializer enginePurchasingInitializer) : IIAPService
{
    /// <summary>
    /// Transactions whose completion callback has not run yet. A repeated report of one of them is
    /// answered with Pending and not delivered again.
    /// </summary>
    private readonly HashSet<string> reportingTransactionIds = [];
    /// <summary>
    /// Products asked for between the start of the connection and its success; OnInitialized
    /// requests them together.
    /// </summary>
    private readonly List<ProductDefinition> toFetchAfterInitialized = [];
    private StoreListener? listener;
    private IStoreController? controller;

    /// <summary>The purchase that the store is currently reporting, until it has been delivered.</summary>
    private StoreProduct? reportingCompleteProduct;

    public event EventHandler<IAPServiceProductListReceivedEventArgs>? ProductListReceived;

    public event EventHandler<IAPCompletionEventArgs>? PurchaseCompleted;

    /// <summary>
    /// Buying and confirming go through here, so both throw until OnInitialized has stored the
    /// controller.
    /// </summary>
    private IStoreController Controller => controller ?? throw new InvalidOperationException("The store is not connected.");

    public void RequestProductData(IReadOnlyCollection<ProductDefinition>? products)
    {
        if (products is null or { Count: 0 })
            return;

        // Three states: connected fetches at once, connecting puts the products on the waiting
        // list, and not yet started opens the connection with them as its first products.
        if (controller is not null)
        {
            controller.FetchAdditionalProducts(products, ReceivedProductList, FailedToReceiveProductList);
        }
        else if (listener is not null)
        {
            toFetchAfterInitialized.AddRange(products);
        }
        else
        {
            // Set before Initialize, so that a request made while the store connects waits and
            // does not start a second connection.
            listener = new StoreListener(this);
            enginePurchasingInitializer.Initialize(listener, new StoreConfiguration(purchasingModuleFactory(), products));
        }
    }

    public void PurchaseProduct(string productId) => StartPurchase(productId, $"productID={productId}");

    public void PurchaseProduct(StoreProduct product) => StartPurchase(product.Definition.Id, product.ToDebugString());

    public void ConsumePurchase(StoreProduct product)
    {
        var isBeingReported = product == reportingCompleteProduct;
        IssueManager.LogIssue(IssueType.IAP, $"{product.ToDebugString()} equalsReportingCompleteProduct={isBeingReported}");
        // During the report the store is still waiting for ProcessPurchase to return, so clearing
        // the field is enough to turn the answer into Complete. After the report the purchase was
        // left pending and must be confirmed explicitly.
        if (isBeingReported)
            reportingCompleteProduct = null;
        else
            Controller.ConfirmPendingPurchase(product);
    }

    /// <summary>
    /// Calls back before it returns. An override may do so later, but ProcessPurchase has then
    /// already answered, with Pending unless the product was consumed meanwhile.
    /// </summary>
    public virtual void CompletePurchasedProduct(StoreProduct product, Action<IAPCompletionEventArgs> onComplete) =>
        onComplete(IAPCompletionEventArgs.ForDelivered(product));

    public bool IsProductPurchaseCanceled(StoreProduct? product) => product?.Purchase is { IsCanceled: true };

    /// <summary>
    /// Restores nothing and reports false at once.
    /// </summary>
    public void RestoreCompletedTransactions(Action<bool>? onComplete) => onComplete?.Invoke(false);

    public void SetPromotedProductOrder(IReadOnlyList<StoreProduct> products) { }

    public void SetPromotedProductVisibility(StoreProduct product, bool isVisible) { }

    protected virtual void OnProductListReceived(IAPServiceProductListReceivedEventArgs args)
    {
        IssueManager.LogIssue(
            IssueType.IAP,
            $"Success={args.Success} Error={args.Error} ProductListReceived={ProductListReceived is not null}"
        );
        ProductListReceived?.Invoke(this, args);
    }

    private void StartPurchase(string productId, string description)
    {
        IssueManager.LogIssue(IssueType.IAP, description);
        LattixAnalyticsEvents.InAppPurchaseStarted(productId);
        Controller.InitiatePurchase(productId);
    }

    private void OnInitialized(IStoreController connected)
    {
        // Must be set before the waiting products are requested: without a controller
        // RequestProductData would put them back on the list.
        controller = connected;
        if (toFetchAfterInitialized.Count == 0)
        {
            ReceivedProductList();
            return;
        }

        // Copied before the list is cleared, with repeats dropped: A, B and B are fetched as A and
        // B. The list event then follows that fetch, not the connection.
        ProductDefinition[] waiting = [.. toFetchAfterInitialized.Distinct()];
        toFetchAfterInitialized.Clear();
        RequestProductData(waiting);
    }

    private void ReceivedProductList() => OnProductListReceived(new IAPServiceProductListReceivedEventArgs(Controller.Products));

    /// <summary>
    /// The store's own message is used only for reasons without a fixed text here.
    /// </summary>
    private void FailedToReceiveProductList(StoreInitializationFailure reason, string? message) =>
        OnProductListReceived(
            new IAPServiceProductListReceivedEventArgs(
                reason switch
                {
                    StoreInitializationFailure.PurchasingUnavailable => "in-app purchasing is unavailable",
                    StoreInitializationFailure.NoProductsAvailable => "no Products are available for purchase",
                    StoreInitializationFailure.AppNotKnown => "could not find purchases in the store",
                    _ => message ?? "an unknown error occurred",
                }
            )
        );

    /// <summary>
    /// Tells the store whether it may close the purchase. Complete means it was consumed during the
    /// report or its delivery failed; Pending leaves it open for a later ConsumePurchase.
    /// </summary>
    private PurchaseProcessingResult ProcessPurchase(StoreProduct product)
    {
        // Purchases without an ID share the empty key, so while one is in progress another is
        // answered with Pending.
        var transactionID = product.TransactionID ?? "";
        if (!reportingTransactionIds.Add(transactionID))
        {
            IssueManager.LogIssue(IssueType.IAP, $"already processing {product.ToDebugString()}");
            return PurchaseProcessingResult.Pending;
        }

        IssueManager.LogIssue(IssueType.IAP, $"not processing {product.ToDebugString()}");
        // Set before delivery, because a listener of PurchaseCompleted may consume the product
        // from within the callback.
        reportingCompleteProduct = product;
        var hasFailed = false;

        // Delivering the product clears its purchase.
        var receipt = product.Purchase;
        CompletePurchasedProduct(
            product,
            completion =>
            {
                IssueManager.LogIssue(IssueType.IAP, $"onComplete result={completion} {product.ToDebugString()}");
                try
                {
                    OnPurchaseCompleted(completion);
                }
                finally
                {
                    // Runs even if a listener throws, so that the store can report the transaction
                    // again.
                    reportingTransactionIds.Remove(transactionID);
                }

                hasFailed = !completion.Success;
                // A purchase cancelled later ends as Success without Purchased. It is left out of
                // the analytics, yet does not count as failed.
                if (completion is { Success: true, Purchased: true })
                {
                    LattixAnalyticsEvents.InAppPurchaseCompleted(product, receipt, completion.ExtraAnalyticsParameters);
                    LattixAnalyticsEvents.InAppPurchaseVerified(product, receipt, completion.ExtraAnalyticsParameters);
                }
            }
        );

        // A product delivered successfully but not consumed gives Pending: the field still holds
        // it and hasFailed is false.
        var answer = reportingCompleteProduct is null || hasFailed ? PurchaseProcessingResult.Complete : PurchaseProcessingResult.Pending;
        reportingCompleteProduct = null;
        IssueManager.LogIssue(IssueType.IAP, $"returning result {answer} for {product.ToDebugString()}");
        return answer;
    }

    private void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        IssueManager.LogIssue(IssueType.IAP, $"{product.ToDebugString()} purchaseFailureReason={reason}");
        // Failures reach the same event as deliveries, so listeners have to check Success.
        OnPurchaseCompleted(new IAPCompletionEventArgs(product, reason, success: false, purchased: false));
    }

    private void OnPurchaseCompleted(IAPCompletionEventArgs args)
    {
        IssueManager.LogIssue(
            IssueType.IAP,
            $"Success={args.Success} Error={args.Error} Product={args.Product.ToDebugString()} PurchaseCompleted={PurchaseCompleted is not null}"
        );
        PurchaseCompleted?.Invoke(this, args);
    }

    /// <summary>Receives the store's callbacks.</summary>
    private sealed class StoreListener(IAPService owner) : IStoreListener
    {
        public void OnInitialized(IStoreController controller) => owner.OnInitialized(controller);

        /// <summary>Nothing can be bought until the store reports that it is connected after all.</summary>
        public void OnInitializeFailed(StoreInitializationFailure reason, string? message = null) =>
            Log.D($"IAP FAILED TO INITIALIZE: {reason}");

        public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason) => owner.OnPurchaseFailed(product, reason);

        public PurchaseProcessingResult ProcessPurchase(StoreProduct product) => owner.ProcessPurchase(product);
    }
}
