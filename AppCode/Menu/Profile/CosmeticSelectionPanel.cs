using System.Collections;
using Engine.Injection;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using Lattix.Saving;
using Lattix.Util.UI;
using PDLX.GameData;
using PDLX.Menu.Widgets;
using PDLX.SaveData;

namespace PDLX.Menu.Profile;

/// <summary>Lists the owned cosmetics of one kind. A pick is only previewed until it is confirmed.</summary>
public abstract class CosmeticSelectionPanel : Component, IInjectOnLoad
{
    private readonly List<CosmeticSelectionButton> buttons = [];
    private string? pendingId;

    public required CosmeticSelectionButton Template { get; init; }

    public required PlayerProfileView Preview { get; init; }

    public required ScrollView ScrollView { get; init; }

    /// <summary>The stored choice, or the default.</summary>
    protected abstract string SelectedId { get; }

    [InjectedProperty]
    protected PlayerManager Player { get; private set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void Select(CosmeticSelectionButton button)
    {
        if (!button.Toggle.IsOn)
            return;

        pendingId = button.Item!.ID;
        PreviewSelection(pendingId);
    }

    public void Confirm()
    {
        if (pendingId is not null)
            ApplySelection(pendingId);
    }

    protected abstract bool Lists(CosmeticInventoryItem item);

    protected abstract void ApplySelection(string itemId);

    protected abstract void PreviewSelection(string itemId);

    protected override void OnEnabled()
    {
        pendingId = null;
        var owned = Array.FindAll(
            Configuration.Inventory.GetItems<CosmeticInventoryItem>(),
            item => Lists(item) && Inventory.OwnAny(item.ID)
        );
        DI.ShowCopies(Template, buttons, owned.Length);
        foreach (var (item, button) in owned.Zip(buttons))
        {
            button.Initialize(item);
            button.Toggle.SetSilently(item.ID == SelectedId);
        }

        StartRoutine(CenterSelection());
    }

    private IEnumerator CenterSelection()
    {
        yield return null;
        if (buttons.Find(static button => button.Toggle.IsOn) is { } selected)
            ScrollView.ScrollChildToCenterImmediate(selected.Transform);
    }
}
