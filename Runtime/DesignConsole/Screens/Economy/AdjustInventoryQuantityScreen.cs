/*
 * Offers separate award and spend amounts for one item and passes them to the InventoryCheats
 * extensions, which ignore amounts below 1.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Awards or spends one item.</summary>
internal sealed class AdjustInventoryQuantityScreen(IInventoryItem item) : SaveGameScreen($"Adjust Inventory: {item.ID}: {item.Name}")
{
    private int awardAmount = 1;
    private int spendAmount = 1;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    public override void OnPush()
    {
        // Passed as a delegate, so the balance can be read again after an award or a spend.
        AddText(() => $"Balance: {Inventory[item.ID]}");
        AddSpace();
        AddIntTextField("Award amount", () => awardAmount, amount => awardAmount = amount);
        AddButton("Award", () => Inventory.Gain(item.ID, awardAmount));
        AddSpace();
        AddIntTextField("Spend amount", () => spendAmount, amount => spendAmount = amount);
        // Lose caps the amount at the balance: spending 5 of 3 takes 3.
        AddButton("Spend", () => Inventory.Lose(item.ID, spendAmount));
    }
}
