/*
 * Ties an amount to one kind of inventory item as a price. The count is looked up in the inventory
 * at each call, so it follows later changes.
 */
using System.Globalization;
using Lattix.Saving;

namespace Lattix.GameData;

public sealed class SpendableInventoryAmount(InventoryManager inventory, IInventoryItem item, int amount) : ISpendable
{
    public IInventoryItem Item => item;

    public int Balance => inventory[item.ID];

    public int Amount => amount;

    public string SpendableName => item.Name ?? "";

    public bool CanAfford() => Balance >= amount;

    public bool Spend() => inventory.Spend(item.ID, amount);

    /// <summary>
    /// Three of an item named Wrench give "Wrench x3" for both "G" and "S". SpendingService adds up
    /// costs by the "I" text, here the item's ID.
    /// </summary>
    public string ToString(string? format) =>
        format switch
        {
            null or "" or "G" or "g" or "S" or "s" => $"{SpendableName} x{amount}",
            "A" or "a" => SpendableName,
            "I" or "i" => item.ID,
            ['N' or 'n', ..] => amount.ToString(format, CultureInfo.InvariantCulture),
            _ => throw new FormatException($"The {format} format string is not supported."),
        };

    public override string ToString() => ToString(null);
}
