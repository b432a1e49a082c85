using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Lists the items of one class with their counts, and changes them all at once.</summary>
/// <param name="items">At least one.</param>
internal sealed class InventorySetScreen(List<IInventoryItem> items, InventoryManager inventory) : DesignConsoleScreen("Inventory Set")
{
    private int amount = 100;

    public override void OnPush() => Reset();

    public override void OnShow() => Reset();

    public override void OnAppear() => Reset();

    private void Reset()
    {
        RemoveAllControls();
        AddButton("Own 1 of all", () => ChangeAll(OwnOne));
        AddButton("Own 0 of all", () => ChangeAll(id => inventory.Lose(id)));
        AddIntTextField("Amount", () => amount, value => amount = value);
        AddButton(() => $"Gain {amount} of all", click => click.Displayer.PushScreen(ConfirmGain()));
        AddButton(() => $"Lose {amount} of all", _ => ChangeAll(id => inventory.Lose(id, amount)));
        AddSpace();
        foreach (var item in items)
            AddScreenButton($"{item.ID}: {item.Name} = {inventory[item.ID]}", () => new AdjustInventoryQuantityScreen(item, inventory));
    }

    private ConfirmationScreen ConfirmGain() =>
        new(
            $"Are you sure you want to gain {amount} of ALL {items.Count} {items[0].GetType().Name} items?",
            () => ChangeAll(id => inventory.Gain(id, amount))
        );

    private void OwnOne(string id)
    {
        inventory.Lose(id);
        inventory.Gain(id, 1);
    }

    private void ChangeAll(Action<string> change)
    {
        foreach (var item in items)
            change(item.ID);
        Reset();
    }
}
