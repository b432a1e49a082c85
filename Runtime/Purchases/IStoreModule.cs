namespace Lattix.Purchases;

/// <summary>The platform's store before the game is connected to it.</summary>
public interface IStoreModule
{
    /// <summary>Connects to the store. The listener receives the outcome and all later purchases, possibly on another thread.</summary>
    void Initialize(IStoreListener listener, IReadOnlyCollection<ProductDefinition> products);
}

/// <summary>The platform's store. It shows its own dialogs and takes the money.</summary>
public interface IStoreController
{
    /// <summary>All that the game has asked for and the store knows.</summary>
    IReadOnlyCollection<StoreProduct> Products { get; }

    void FetchAdditionalProducts(
        IReadOnlyCollection<ProductDefinition> products,
        Action onSuccess,
        Action<StoreInitializationFailure, string?> onFailure
    );

    /// <summary>Starts a purchase; the listener receives the outcome.</summary>
    void InitiatePurchase(string productId);

    /// <summary>The player has received what was paid for; the store forgets the payment.</summary>
    void ConfirmPendingPurchase(StoreProduct product);
}
