namespace Lattix.Purchases;

/// <summary>The game's only way to the platform's store.</summary>
public interface IIAPService
{
    /// <summary>Raised on the store's thread, like <see cref="PurchaseCompleted"/>.</summary>
    event EventHandler<IAPServiceProductListReceivedEventArgs>? ProductListReceived;

    /// <summary>Also tells of purchases that have failed.</summary>
    event EventHandler<IAPCompletionEventArgs>? PurchaseCompleted;

    /// <summary>The first request connects to the store.</summary>
    void RequestProductData(IReadOnlyCollection<ProductDefinition>? products);

    /// <exception cref="InvalidOperationException">The store is not connected yet.</exception>
    void PurchaseProduct(string productId);

    /// <inheritdoc cref="PurchaseProduct(string)"/>
    void PurchaseProduct(StoreProduct product);

    /// <summary>The player has received what was paid for.</summary>
    void ConsumePurchase(StoreProduct product);

    /// <summary>Says again how a purchase went that the store still keeps.</summary>
    void CompletePurchasedProduct(StoreProduct product, Action<IAPCompletionEventArgs> onComplete);

    bool IsProductPurchaseCanceled(StoreProduct? product);

    /// <summary>The store reports what is unfinished by itself, so there is nothing to ask for: the answer is no.</summary>
    void RestoreCompletedTransactions(Action<bool>? onComplete);

    /// <summary>For stores that promote products of a game. This platform's does not.</summary>
    void SetPromotedProductOrder(IReadOnlyList<StoreProduct> products);

    /// <inheritdoc cref="SetPromotedProductOrder"/>
    void SetPromotedProductVisibility(StoreProduct product, bool isVisible);
}
