using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>Makes the results of purchases. A game has its own, whose results tell the player.</summary>
public interface IPurchaseResultFactory
{
    IPurchaseResult CreateSuccessPurchaseResult();

    /// <param name="amounts">What the player could not pay.</param>
    /// <param name="source">Where in the game it was to be bought.</param>
    IPurchaseResult CreateFailurePurchaseResult(IEnumerable<ISpendable> amounts, string? source);

    /// <param name="purchaseCompleted">The player has received what they have paid for, all the same.</param>
    IPurchaseResult CreateSaveErrorPurchaseResult(AbstractSaveManager.SaveResult errorResult, bool purchaseCompleted);

    /// <summary>The result for an item that is not for sale.</summary>
    IPurchaseResult CreateInvalidPurchaseResult();

    IPurchaseResult CreateCancelPurchaseResult();

    /// <summary>The platform's store does not know the product.</summary>
    IPurchaseResult CreateInvalidProductPurchaseResult(IInAppPurchase product);

    /// <summary>The result for a purchase that is still open in the platform's store.</summary>
    IDeferredPurchaseResult CreateDeferredPurchaseResult();
}

/// <summary>Creates results that show no message to the player.</summary>
public class DefaultPurchaseResultFactory : IPurchaseResultFactory
{
    public virtual IPurchaseResult CreateSuccessPurchaseResult() => new PurchaseResultSuccess();

    public virtual IPurchaseResult CreateFailurePurchaseResult(IEnumerable<ISpendable> amounts, string? source) =>
        new PurchaseResultFailure();

    /// <summary>The player has what was bought; that it cannot be saved concerns the whole game, which tells it.</summary>
    public virtual IPurchaseResult CreateSaveErrorPurchaseResult(AbstractSaveManager.SaveResult errorResult, bool purchaseCompleted) =>
        purchaseCompleted ? new PurchaseResultSuccess() : new PurchaseResultFailure();

    public virtual IPurchaseResult CreateInvalidPurchaseResult() => new PurchaseResultFailure();

    public virtual IPurchaseResult CreateCancelPurchaseResult() => new PurchaseResultCancel();

    public virtual IPurchaseResult CreateInvalidProductPurchaseResult(IInAppPurchase product) => new PurchaseResultFailure();

    public virtual IDeferredPurchaseResult CreateDeferredPurchaseResult() => new PurchaseResultDeferred();
}
