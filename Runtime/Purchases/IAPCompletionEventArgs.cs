using Engine.Json;

namespace Lattix.Purchases;

/// <summary>How an attempt to buy a product has ended.</summary>
public sealed class IAPCompletionEventArgs : EventArgs
{
    /// <param name="purchased">The store has delivered a purchase that is in force.</param>
    public IAPCompletionEventArgs(StoreProduct? product, PurchaseFailureReason reason, bool success, bool purchased)
    {
        Product = product;
        Reason = reason;
        Success = success;
        Purchased = purchased;
        Canceled = reason == PurchaseFailureReason.UserCancelled;
        Error = Describe(reason);
    }

    public IAPCompletionEventArgs(bool success, StoreProduct? product, string? customError, JsonMap? extraAnalyticsParameters = null)
    {
        Success = success;
        Product = product;
        Error = customError;
        ExtraAnalyticsParameters = extraAnalyticsParameters;
        Reason = PurchaseFailureReason.Unknown;
    }

    public IAPCompletionEventArgs(StoreProduct? product, Exception exception)
        : this(product, PurchaseFailureReason.Unknown, success: false, purchased: false) => Exception = exception;

    public bool Success { get; }

    /// <summary>The player has changed their mind.</summary>
    public bool Canceled { get; }

    /// <summary>Why the purchase failed; null on success.</summary>
    public string? Error { get; }

    public StoreProduct? Product { get; }

    public PurchaseFailureReason Reason { get; }

    public Exception? Exception { get; }

    /// <summary>The store has delivered a purchase that is in force. One that was cancelled later ends in a success without it.</summary>
    public bool Purchased { get; private init; }

    /// <summary>When the player has paid, as the store tells; only for a delivered purchase.</summary>
    public DateTime PurchaseDate { get; private init; }

    public JsonMap? ExtraAnalyticsParameters { get; }

    /// <summary>For a product whose purchase the store has delivered.</summary>
    public static IAPCompletionEventArgs ForDelivered(StoreProduct product) =>
        new(success: true, product, customError: null)
        {
            Purchased = product.Purchase is not { IsCanceled: true },
            PurchaseDate = product.Purchase?.Date ?? default,
        };

    public override string ToString() =>
        $"[{nameof(IAPCompletionEventArgs)}: Success={Success}, Canceled={Canceled}, Error={Error}, Product={Product?.Definition.Id}, Purchased={Purchased}]";

    private static string Describe(PurchaseFailureReason reason) =>
        reason switch
        {
            PurchaseFailureReason.PurchasingUnavailable => "purchasing is not supported",
            PurchaseFailureReason.ExistingPurchasePending => "a purchase is already in progress",
            PurchaseFailureReason.ProductUnavailable => "the product is not available",
            PurchaseFailureReason.SignatureInvalid => "purchase validation failed",
            PurchaseFailureReason.UserCancelled => "the transaction was cancelled",
            PurchaseFailureReason.PaymentDeclined => "payment was declined",
            PurchaseFailureReason.DuplicateTransaction => "a duplicate transaction was processed with an already successful one",
            _ => "an unknown error occurred",
        };
}
