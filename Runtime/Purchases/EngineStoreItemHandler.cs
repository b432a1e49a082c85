/*
 * Awards the goods of a store item in one of two ways. Without a transaction they are applied at
 * once to the reward context; with one they are only written into its contents, and nothing is
 * applied here.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace Lattix.Purchases;

/// <summary>Leaves what is bought for money to the ledger of the save game.</summary>
public class EngineStoreItemHandler(IStoreItem owner, SpendingService spendingService, ISaveGameSource saveGameSource)
    : StoreItemHandler(owner, spendingService, saveGameSource)
{
    protected override void AwardGoods(StoreItemContext storeItemContext, TransactionData? transaction, IAPCompletionEventArgs? completion)
    {
        var goods = GetGoods(storeItemContext);
        if (transaction is null)
            goods.ApplyInFull(storeItemContext.RewardDataContext, Owner.ID);
        else
            transaction.Contents = goods;
    }
}
