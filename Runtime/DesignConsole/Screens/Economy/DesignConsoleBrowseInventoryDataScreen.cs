using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Groups the inventory's items by their class.</summary>
public sealed class DesignConsoleBrowseInventoryDataScreen() : DesignConsoleScreen("Inventory Data")
{
    private const string ClearQuestion = "Are you sure you want to clear ALL inventory?\n(Hint: This is usually a pretty bad idea)";

    [InjectedProperty]
    private IAppConfiguration AppConfig { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager InventoryManager { get; set; } = null!;

    public override void OnPush()
    {
        List<IInventoryItem> items = [.. AppConfig.Inventory];
        AddScreenButton(
            "Clear Inventory",
            () => new ConfirmationScreen(ClearQuestion, () => items.ForEach(item => InventoryManager.Lose(item.ID)))
        );
        AddSpace();
        if (AppConfig.Inventory.Count - items.Count is var missing and > 0)
            AddText($"<color=red>{missing} items are missing from the inventory configuration</color>");
        foreach (var set in items.GroupBy(static item => item.GetType()))
            AddScreenButton(set.Key.Name, () => new InventorySetScreen([.. set], InventoryManager));
    }
}
