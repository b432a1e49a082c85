namespace Lattix.Saving;

/// <summary>So many of an item that the catalogue need not know.</summary>
public sealed class RewardEntryGenericInventory(string? inventoryItem, int amount) : RewardEntryInventory(inventoryItem, amount)
{
    protected override string ListKey => RewardDataParser.GenericInventoryKey;

    public override ContentStatus GetContentStatus(RewardDataContext context) =>
        ItemID.Length == 0 ? ContentStatus.DoesNotContainContents : ContentStatus.ContainsContents;

    protected override string? GetName(RewardDataContext? context) => ItemID;
}
