using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Changes of the inventory by typed amounts. An amount below 1 does nothing.</summary>
internal static class InventoryCheats
{
    public static void Gain(this InventoryManager inventory, string id, int amount)
    {
        if (amount > 0)
            inventory.AwardInGame(id, amount);
    }

    /// <summary>Takes what there is, up to the amount.</summary>
    public static void Lose(this InventoryManager inventory, string id, int amount = int.MaxValue)
    {
        if (Math.Min(amount, inventory[id]) is var spent and > 0)
            inventory.Spend(id, spent);
    }
}
