using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Awards or spends one item.</summary>
internal sealed class AdjustInventoryQuantityScreen : DesignConsoleScreen
{
    private int awardAmount = 1;
    private int spendAmount = 1;

    public AdjustInventoryQuantityScreen(IInventoryItem item, InventoryManager inventory)
        : base($"Adjust Inventory: {item.ID}: {item.Name}")
    {
        AddText(() => $"Balance: {inventory[item.ID]}");
        AddSpace();
        AddIntTextField("Award amount", () => awardAmount, amount => awardAmount = amount);
        AddButton("Award", () => inventory.Gain(item.ID, awardAmount));
        AddSpace();
        AddIntTextField("Spend amount", () => spendAmount, amount => spendAmount = amount);
        AddButton("Spend", () => inventory.Lose(item.ID, spendAmount));
    }
}
