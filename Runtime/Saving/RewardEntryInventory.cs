/*
 * Grants or charges a number of one catalogue item, and writes that number into stored reward
 * data. Applying an entry passes its signed amount to the context's inventory, so a price takes
 * the same path as a gift. ListKey and GetName are the two points where a subclass changes the
 * list that the entry is written to and the name that is displayed.
 */
using Engine.Json;

namespace Lattix.Saving;

/// <summary>So many of an item of the catalogue; a negative number is a price.</summary>
public class RewardEntryInventory(string? inventoryItem, int amount, bool allowNegative = false) : RewardEntry(amount, allowNegative)
{
    public string ItemID { get; } = inventoryItem ?? "";

    public override string Key => KeyOf("Inventory", ItemID);

    protected virtual string ListKey => RewardDataParser.InventoryKey;

    public static RewardEntryInventory Spend(string inventoryItem, int amount) => new(inventoryItem, -amount, allowNegative: true);

    public override void Apply(RewardDataContext context, string? source) => context.Inventory.AwardInGame(ItemID, Amount);

    public override string? GetDisplayString(RewardDataContext? context, bool includeQuantity)
    {
        var name = GetName(context);
        return string.IsNullOrEmpty(name) ? null
            : includeQuantity ? $"{name} x{Amount}"
            : name;
    }

    /// <summary>
    /// An amount of 1 is written as the bare item ID; any other amount, zero and negatives
    /// included, becomes a map of item and amount.
    /// </summary>
    public override void AddToDictionary(JsonMap dictionary) =>
        AddToList(
            dictionary,
            ListKey,
            Amount == 1 ? ItemID : new JsonMap { [RewardDataParser.ItemKey] = ItemID, [RewardDataParser.AmountKey] = Amount }
        );

    public override RewardEntry? Combine(RewardEntry other)
    {
        var sum = SumWith(other);
        if (sum == 0)
            return null;

        // The generic type survives only when both entries are generic and the sum is positive: 5
        // and -8 give a plain entry of -3.
        return this is RewardEntryGenericInventory && other is RewardEntryGenericInventory && sum > 0
            ? new RewardEntryGenericInventory(ItemID, sum)
            : new RewardEntryInventory(ItemID, sum, allowNegative: true);
    }

    public override ContentStatus GetContentStatus(RewardDataContext context)
    {
        // Checked before the amount, so an unknown item with amount 0 reports DoesNotExist.
        if (!context.AppConfiguration.DoesInventoryItemExist(ItemID))
            return ContentStatus.DoesNotExist;
        return Amount == 0 ? ContentStatus.DoesNotContainContents : ContentStatus.ContainsContents;
    }

    protected virtual string? GetName(RewardDataContext? context) =>
        context is null ? ItemID : context.AppConfiguration.Inventory.Get(ItemID)?.Name;
}
