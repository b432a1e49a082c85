/*
 * Offers one button per runtime class of item, each opening an InventorySetScreen, and a way to
 * empty the whole inventory. It also holds the confirmation dialog that InventorySetScreen uses
 * before a mass gain.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Groups the inventory's items by their class.</summary>
public sealed class DesignConsoleBrowseInventoryDataScreen() : SaveGameScreen("Inventory Data")
{
    private const string ClearQuestion = "Are you sure you want to clear ALL inventory?\n(Hint: This is usually a pretty bad idea)";

    [InjectedProperty]
    private IAppConfiguration AppConfig { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager InventoryManager { get; set; } = null!;

    /// <summary>Asks before an action that cannot be taken back. Either answer returns to the screen below.</summary>
    public static void ShowConfirmation(IDesignConsoleDisplayer displayer, Action onConfirm, string message)
    {
        var question = new TextScreen("Confirm Bad Choice", message);
        question.AddButton("Yes", Confirm);
        question.AddButton("No", displayer.PopScreen);
        displayer.PushScreen(question);

        void Confirm()
        {
            // The action finishes before the pop, so the screen below can read the changed data on
            // its return. If the action throws, the question stays open.
            onConfirm();
            displayer.PopScreen();
        }
    }

    public override void OnPush()
    {
        List<IInventoryItem> items = [.. AppConfig.Inventory];
        AddButton("Clear Inventory", click => ShowConfirmation(click.Displayer, ClearInventory, ClearQuestion));
        AddSpace();
        // Compares the collection's Count with what enumerating it yields: 10 against 8 reports 2
        // missing.
        if (AppConfig.Inventory.Count - items.Count is var missing and > 0)
            AddText($"<color=red>{missing} items are missing from the inventory configuration</color>");
        // A group has at least one item, as InventorySetScreen requires.
        foreach (var set in items.GroupBy(static item => item.GetType()))
            AddScreenButton(set.Key.Name, () => new InventorySetScreen([.. set]));
    }

    private void ClearInventory()
    {
        // Without an amount, Lose takes the full balance and skips items that are at zero.
        foreach (var item in AppConfig.Inventory)
            InventoryManager.Lose(item.ID);
    }
}
