namespace Lattix.Purchases;

/// <summary>The game's only way to the platform's store.</summary>
public interface IIAPService
{
    /// <summary>Raised on the store's thread, like <see cref="PurchaseCompleted"/>.</summary>
    event EventHandler<IAPServiceProductListReceivedEventArgs>? ProductListReceived;

    /// <summary>Raised for successful and failed purchases alike.</summary>
    event EventHandler<IAPCompletionEventArgs>? PurchaseCompleted;

    /// <summary>The first request connects to the store.</summary>
    void RequestProductData(IReadOnlyCollection<ProductDefinition>? products);

    /// <exception cref="InvalidOperationException">The store is not connected yet.</exception>
    void PurchaseProduct(string productId);

    /// <inheritdoc cref="PurchaseProduct(string)"/>
    void PurchaseProduct(StoreProduct product);

    /// <summary>Confirms to the store that the purchase has been delivered.</summary>
    void ConsumePurchase(StoreProduct product);

    /// <summary>Raises the completion event again for a purchase that is still pending in the store.</summary>
    void CompletePurchasedProduct(StoreProduct product, Action<IAPCompletionEventArgs> onComplete);

    bool IsProductPurchaseCanceled(StoreProduct? product);

    /// <summary>Always reports false: this store reports unfinished purchases by itself.</summary>
    void RestoreCompletedTransactions(Action<bool>? onComplete);

    /// <summary>For stores that promote products of a game. This platform's does not.</summary>
    void SetPromotedProductOrder(IReadOnlyList<StoreProduct> products);

    /// <inheritdoc cref="SetPromotedProductOrder"/>
    void SetPromotedProductVisibility(StoreProduct product, bool isVisible);
}
