using Lattix.GameData;
using Lattix.Saving;

namespace PDLX.Crates;

/// <summary>For one Zap, swaps the material on a card of the pending crate for as much of another part of the same rarity.</summary>
public sealed class CrateZapper(RewardDataContext context, SpendingService spending, CurrencyManager currencies, SaveData.GameData gameData)
{
    private const string Source = "Crate Zap";

    public ISpendable Cost { get; } = currencies.GetSpendable(CurrencyType.Zaps, 1, Source);

    /// <param name="onRewardsAwarded">Receives the new material, and the old as a negative entry.</param>
    /// <returns>The new card; null when there is no other part or the player cannot pay.</returns>
    public CrateSlotResult? Zap(CrateSlotResult slot, Action<RewardData>? onRewardsAwarded)
    {
        if (slot is not { CanZap: true, VehiclePart: { UpgradeMaterial: { } material } oldPart })
            return null;

        var amount = slot.RewardEntry.Amount;
        ISpendable[] price = [context.Inventory.GetSpendable(material, amount), Cost];
        if (!spending.CanAfford(price) || slot.CreateAlternate() is not { } zapped || !spending.Spend(price))
            return null;

        zapped.RewardEntry.Apply(context, Source);
        onRewardsAwarded?.Invoke(new RewardData { zapped.RewardEntry, { RewardEntryInventory.Spend(material.ID, amount), true } });
        var pending = gameData.PendingCrateData;
        pending.UpdateSlotAfterZap(oldPart.ID, zapped.VehiclePart!.ID, amount, zapped.GetAlternatePartIDs());
        if (pending.Crate is { } crate)
            gameData.CrateHistory.RecordZap(crate, slot, zapped);
        return zapped;
    }
}
