namespace Lattix.GameData;

public sealed class StoreItemInventoryPrice : StoreItemParseablePrice
{
    /// <summary>What is paid with.</summary>
    public InventoryItem Item { get; set; } = null!;

    protected override ISpendable CreateSpendable(int amount, StoreItemContext storeItemContext, string? source, ISpendable? current) =>
        storeItemContext.InventoryManager.GetSpendable(Item, amount);
}
