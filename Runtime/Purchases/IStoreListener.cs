namespace Lattix.Purchases;

public enum StoreInitializationFailure
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
}

public enum PurchaseFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}

public enum PurchaseProcessingResult
{
    /// <summary>The purchase has been delivered, and the store can finish it.</summary>
    Complete = 0,

    /// <summary>The store keeps the payment, and reports it again after a restart, until the game confirms it.</summary>
    Pending = 1,
}

/// <summary>Receives the callbacks of the platform's store, on any thread.</summary>
public interface IStoreListener
{
    void OnInitialized(IStoreController controller);

    void OnInitializeFailed(StoreInitializationFailure reason, string? message = null);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);

    /// <summary>The player has paid.</summary>
    PurchaseProcessingResult ProcessPurchase(StoreProduct product);
}
