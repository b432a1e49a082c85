/*
 * Carries data between the catalogue's items and the store service: product definitions go out
 * through RequestProductData, and the answers come back as events that are handed on to the items.
 * InitializeAsync has to come first, because it sets the Owner that both event handlers read. A
 * return from the background runs RefreshProducts again, and a subclass can override that method
 * to ask under other store names. Unload ends the subscriptions but leaves Owner and Initialized
 * as they are.
 */
using Lattix.GameData;
using Lattix.Util.Device;

namespace Lattix.Purchases;

/// <inheritdoc cref="IInAppPurchaseDatabaseHandler"/>
public class InAppPurchaseDatabaseHandler(IIAPService iapService, Skarnel skarnel) : IInAppPurchaseDatabaseHandler, IDisposable
{
    public bool Initialized { get; private set; }

    /// <summary>
    /// Null until InitializeAsync has run; Products is empty for as long as that lasts.
    /// </summary>
    protected InAppPurchaseDatabase? Owner { get; private set; }

    /// <summary>Those of the catalogue that the store can know.</summary>
    protected IEnumerable<InAppPurchase> Products =>
        Owner?.GetItems<InAppPurchase>().Where(static product => !string.IsNullOrEmpty(product.ProductID)) ?? [];

    /// <summary>The products are asked for now, and whenever the game comes back from the background.</summary>
    public virtual Task InitializeAsync(InAppPurchaseDatabase owner)
    {
        IssueManager.LogIssue(IssueType.IAP, "Initializing");
        // Set before the subscriptions and the request, because both handlers dereference it and
        // an answer may arrive on the store's thread.
        Owner = owner;
        iapService.ProductListReceived += HandleProductListReceived;
        iapService.PurchaseCompleted += HandlePurchaseCompleted;
        skarnel.OnResume += RefreshProducts;
        RefreshProducts();
        // RefreshProducts may only have started its work, so this says that a request was begun,
        // not that products have arrived.
        Initialized = true;
        return Task.CompletedTask;
    }

    public virtual void Unload()
    {
        IssueManager.LogIssue(IssueType.IAP, "Unload");
        iapService.ProductListReceived -= HandleProductListReceived;
        iapService.PurchaseCompleted -= HandlePurchaseCompleted;
        skarnel.OnResume -= RefreshProducts;
    }

    public void Dispose() => Unload();

    public virtual void RefreshProducts()
    {
        IssueManager.LogIssue(IssueType.IAP, "RefreshProducts");
        RequestProductData(static product => product.ProductID!);
    }

    /// <param name="getStoreSpecificId">The store's own name for a product.</param>
    protected void RequestProductData(Func<InAppPurchase, string> getStoreSpecificId)
    {
        // ProductID becomes the definition's Id, by which HandleProductListReceived matches the
        // answer; the selector only supplies the name under which the store is asked.
        ProductDefinition[] definitions =
        [
            .. Products.Select(product => new ProductDefinition(
                product.ProductID!,
                getStoreSpecificId(product),
                product.Consumable ? ProductType.Consumable : ProductType.NonConsumable
            )),
        ];
        if (definitions.Length > 0)
            iapService.RequestProductData(definitions);
        else
            IssueManager.LogIssue(IssueType.IAP, "Called with no new product definitions. This results in no change in IAPs.");
    }

    /// <summary>A product that the store does not name keeps what was known of it.</summary>
    protected virtual void LoadProduct(InAppPurchase iap, StoreProduct? product, IAPServiceProductListReceivedEventArgs args)
    {
        if (product is not null)
            iap.LoadProduct(product);
    }

    private void HandleProductListReceived(object? sender, IAPServiceProductListReceivedEventArgs e)
    {
        IssueManager.LogIssue(IssueType.IAP, $"Success={e.Success} Error={e.Error}");
        // A failed answer leaves the items untouched until a later refresh asks again.
        if (!e.Success)
        {
            EngineLog.Error($"Unable to retrieve in-app-purchase product list. {e.Error}");
            return;
        }

        // Items that the answer lacks reach LoadProduct with null instead of being skipped, so an
        // override can react to them.
        foreach (var iap in Owner!.GetItems<InAppPurchase>())
            LoadProduct(iap, e.Products.FirstOrDefault(product => product.Definition.Id == iap.ProductID), e);
    }

    private void HandlePurchaseCompleted(object? sender, IAPCompletionEventArgs e)
    {
        IssueManager.LogIssue(IssueType.IAP, $"e={e}");
        // The event goes to each item unfiltered; nothing here matches it to a product.
        foreach (var iap in Owner!.GetItems<InAppPurchase>())
            iap.ProductPurchaseComplete(e);
    }
}
