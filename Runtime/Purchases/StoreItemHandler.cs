using System.Runtime.CompilerServices;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util.VKS;

namespace Lattix.Purchases;

/// <summary>Sells one store item: immediately for in-game costs, or for real money through the platform's store.</summary>
public abstract partial class StoreItemHandler(IStoreItem owner, SpendingService spendingService, ISaveGameSource saveGameSource)
{
    protected IStoreItem Owner => owner;

    public virtual IPurchaseResult Purchase(StoreItemContext storeItemContext, string location, EvaluatorVariables? context, bool restoring)
    {
        var results = storeItemContext.PurchaseResultFactory;
        if (!restoring && !IsForSale(storeItemContext, context))
        {
            IapDebugLog("CreateInvalidPurchaseResult");
            return results.CreateInvalidPurchaseResult();
        }

        if (owner.HasInvalidProduct())
        {
            IapDebugLog("CreateInvalidProductPurchaseResult");
            return results.CreateInvalidProductPurchaseResult(owner.Product!);
        }

        var prices = owner.GetPrice(storeItemContext, location);
        var price = prices.Length > 0 ? Describe(prices) : string.Join(" + ", owner.GetDisplayPrice(storeItemContext));
        IssueManager.LogIssue(IssueType.Purchases, $"Attempting to purchase '{owner.ID}' ({location}) for {price}.");
        return owner.Product is { } product
            ? StartProductPurchase(new ProductPurchase(product, storeItemContext, location, restoring))
            : ExecutePurchase(storeItemContext, location, prices);
    }

    /// <summary>Gives the player what the item contains.</summary>
    /// <param name="transaction">Records a purchase for money, and receives its contents.</param>
    /// <param name="completion">What the platform's store has said about that purchase.</param>
    protected abstract void AwardGoods(StoreItemContext storeItemContext, TransactionData? transaction, IAPCompletionEventArgs? completion);

    /// <summary>The item's contents, in a reward that the caller may change.</summary>
    protected RewardData GetGoods(StoreItemContext storeItemContext) =>
        (owner as StoreItem)?.GetRewardData(storeItemContext) ?? new RewardData(owner.GetContents());

    /// <summary>Goods that would be refused must not be paid for.</summary>
    private bool IsForSale(StoreItemContext storeItemContext, EvaluatorVariables? context) =>
        owner.IsAvailable(storeItemContext, context) && GetGoods(storeItemContext).FindRefused(storeItemContext.RewardDataContext) is null;

    private static string Describe(IEnumerable<ISpendable> prices) =>
        string.Join(" + ", prices.Select(static price => $"{price:I} {price:N0}"));

    /// <summary>Something that costs neither money nor anything in the game is not for sale.</summary>
    private IPurchaseResult ExecutePurchase(StoreItemContext storeItemContext, string location, ISpendable[] prices)
    {
        var results = storeItemContext.PurchaseResultFactory;
        if (prices.Length == 0)
        {
            Log.D($"{owner.ID} - CreateInvalidPurchaseResult");
            return results.CreateInvalidPurchaseResult();
        }

        var balances = Array.ConvertAll(prices, static price => price.Balance);
        if (!spendingService.Spend(prices))
        {
            Log.D($"{owner.ID} - CreateFailurePurchaseResult");
            return results.CreateFailurePurchaseResult([.. spendingService.GetUnaffordableAmounts(prices)], location);
        }

        var changes = prices.Zip(balances, static (price, before) => $"Balance delta: Before={before}; After={price.Balance}");
        IssueManager.LogIssue(IssueType.Purchases, string.Join('\n', changes));
        LattixAnalyticsEvents.StoreItemPurchased(owner, prices);
        AwardGoods(storeItemContext, null, null);
        if (saveGameSource.CurrentSaveGameBase == storeItemContext.SaveGame && saveGameSource.SaveData() is var saved && !saved.IsSuccess())
            return results.CreateSaveErrorPurchaseResult(saved, purchaseCompleted: true);

        Log.D($"{owner.ID} - CreateSuccessPurchaseResult");
        var remaining = string.Join(',', prices.Select(static price => $" Remaining {price:I}: {price.Balance}"));
        IssueManager.LogIssue(IssueType.Purchases, $"Successfully purchased '{owner.ID}' ({location}) for {Describe(prices)}.{remaining}");
        return results.CreateSuccessPurchaseResult();
    }

    private void IapDebugLog(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(IssueType.IAP, $"{owner.ID} - {message}", error: false, caller, sourceFile, sourceLineNumber);
}
