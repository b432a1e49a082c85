/*
 * Rebuilds its controls whenever the screen comes up and after each mass change, because the
 * counts are baked into the button labels. The mass actions run through ChangeAll, which applies
 * one operation per item ID and then redraws.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Lists the items of one class with their counts, and changes them all at once.</summary>
/// <param name="items">At least one.</param>
internal sealed class InventorySetScreen(List<IInventoryItem> items) : SaveGameScreen("Inventory Set")
{
    /// <summary>
    /// Kept outside Reset, so the typed amount survives a rebuild.
    /// </summary>
    private int amount = 100;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    public override void OnPush() => Reset();

    public override void OnShow() => Reset();

    public override void OnAppear() => Reset();

    private void Reset()
    {
        RemoveAllControls();
        AddButton("Own 1 of all", () => ChangeAll(OwnOne));
        AddButton("Own 0 of all", () => ChangeAll(id => Inventory.Lose(id)));
        AddIntTextField("Amount", () => amount, value => amount = value);
        AddButton(() => $"Gain {amount} of all", click => ConfirmGain(click.Displayer));
        AddButton(() => $"Lose {amount} of all", _ => ChangeAll(id => Inventory.Lose(id, amount)));
        AddSpace();
        foreach (var item in items)
            AddScreenButton($"{item.ID}: {item.Name} = {Inventory[item.ID]}", () => new AdjustInventoryQuantityScreen(item));
    }

    private void ConfirmGain(IDesignConsoleDisplayer displayer) =>
        DesignConsoleBrowseInventoryDataScreen.ShowConfirmation(
            displayer,
            () => ChangeAll(id => Inventory.Gain(id, amount)),
            $"Are you sure you want to gain {amount} of ALL {items.Count} {items[0].GetType().Name} items?"
        );

    /// <summary>
    /// Empties the item first so that the result doesn't depend on the old count: 7 goes to 0 and
    /// then 1, and 0 goes straight to 1.
    /// </summary>
    private void OwnOne(string id)
    {
        Inventory.Lose(id);
        Inventory.Gain(id, 1);
    }

    private void ChangeAll(Action<string> change)
    {
        foreach (var item in items)
            change(item.ID);
        Reset();
    }
}
