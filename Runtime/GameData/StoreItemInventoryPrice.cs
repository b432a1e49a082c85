namespace Lattix.GameData;

public sealed class StoreItemInventoryPrice : StoreItemParseablePrice
{
    /// <summary>The kind of item that the player pays with.</summary>
    public InventoryItem Item { get; set; } = null!;

    protected override ISpendable CreateSpendable(int amount, StoreItemContext storeItemContext, string? source, ISpendable? current) =>
        storeItemContext.InventoryManager.GetSpendable(Item, amount);
}
