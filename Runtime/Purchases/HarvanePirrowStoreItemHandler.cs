/*
 * Applies goods at once, but holds back the product's configured inventory rewards when there is a
 * transaction. Each of those is taken out of the goods and handed to the save manager as a change
 * to expect during a sync, which Receive then books on the game it is given.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace Lattix.Purchases;

/// <summary>
/// Gives at once what is bought for money, except for what the purchase service puts into the stored game itself: that arrives
/// with the next synchronisation.
/// </summary>
/// <param name="report">None while the save game stays on this device.</param>
public sealed class HarvanePirrowStoreItemHandler(
    IStoreItem owner,
    SpendingService spendingService,
    ISaveGameSource saveGameSource,
    AbstractSaveManager saveManager,
    IInventoryDeltaReport? report = null
) : EngineStoreItemHandler(owner, spendingService, saveGameSource)
{
    protected override void AwardGoods(StoreItemContext storeItemContext, TransactionData? transaction, IAPCompletionEventArgs? completion)
    {
        var goods = GetGoods(storeItemContext);
        if (transaction is not null)
        {
            transaction.Contents = goods;
            foreach (var (key, amount) in Owner.Product?.ProductConfiguration?.inventoryRewards ?? [])
            {
                // TryParse also accepts numbers, so the parsed value must print as the key itself:
                // the number of a named currency prints as that name and is treated as an
                // inventory key.
                CurrencyType? currency = Enum.TryParse<CurrencyType>(key, out var type) && type.ToString() == key ? type : null;
                RewardEntry? entry = currency is null ? goods.GetInventory(key) : goods.GetCurrency(currency.Value);
                if (entry is not null)
                    goods.Remove(entry);
                // A duplicate still loses the entry from the goods, but announces no further
                // change. A missing completion counts as no duplicate.
                if (completion?.Reason != PurchaseFailureReason.DuplicateTransaction)
                    saveManager.ExpectChangeDuringSync(
                        (game, isCurrent) => Receive(game, isCurrent, currency, key, amount, transaction.Source)
                    );
            }
        }

        goods.ApplyInFull(storeItemContext.RewardDataContext, Owner.ID);
    }

    private void Receive(ISaveGameBase game, bool isCurrent, CurrencyType? currency, string key, int amount, string? source)
    {
        // A game that is not current is changed in its stored data alone: 3 earned and an amount
        // of 2 give 5.
        if (!isCurrent)
        {
            var inventory = game.GameDataBase.Inventory;
            inventory.SetEarned(key, inventory.GetEarned(key) + amount);
            return;
        }

        // Has to come before the award, since it concerns the next inventory change.
        report?.IgnoreNextInventoryDelta();
        if (currency is { } type)
            game.Currency.GetCurrency(type).AwardInFull(amount, source);
        else
            game.Inventory.AwardInGame(key, amount);
    }
}
