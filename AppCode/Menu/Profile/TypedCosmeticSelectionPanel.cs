/*
 * Shows the owned items of one cosmetic type as toggles and remembers a pick until it is confirmed
 * or discarded. Enabling the panel fills the list; Select then previews a pick on the cards
 * without storing it. Confirm hands it to the subclass, which also supplies the stored and default
 * ids.
 */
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

/// <summary>Lists the owned cosmetics of one kind. A pick is kept while another panel is shown.</summary>
public abstract class TypedCosmeticSelectionPanel<TItem, TButton> : CosmeticSelectionPanel, IInjectOnLoad
    where TItem : CosmeticInventoryItem
    where TButton : CosmeticSelectionButton<TItem>
{
    private readonly List<TButton> buttons = [];
    /// <summary>
    /// The pick not yet discarded; null means that Confirm has nothing to apply.
    /// </summary>
    private string? pendingId;

    public required TButton Template { get; init; }

    public required PlayerProfileView[] PreviewDisplays { get; init; }

    public required ScrollView ScrollView { get; init; }

    /// <summary>The stored choice; null when there is none.</summary>
    protected abstract string? SelectedId { get; }

    protected abstract string DefaultId { get; }

    [InjectedProperty]
    protected PlayerManager Player { get; private set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void Populate()
    {
        var owned = Array.FindAll(Configuration.Inventory.GetItems<TItem>(), item => Inventory.OwnAny(item.ID));
        // A pending pick wins over the stored one, so it is still marked after a switch of tabs.
        var shownId = pendingId ?? SelectedId ?? DefaultId;
        DI.ShowCopies(Template, buttons, owned.Length);
        foreach (var (item, button) in owned.Zip(buttons))
        {
            button.Initialize(item);
            // Set silently so that filling the list does not count as a pick.
            button.Toggle.SetSilently(item.ID == shownId);
        }

        StartRoutine(CenterSelection());
    }

    public void Select(TButton button)
    {
        // Switching to another choice also reports the old one turning off, which is no pick.
        if (!button.Toggle.IsOn || button.Item is not { } item)
            return;

        pendingId = item.ID;
        foreach (var view in PreviewDisplays)
            PreviewSelection(view, item.ID);
    }

    public override void Confirm()
    {
        // The pick stays pending after this, so confirming again applies it again.
        if (pendingId is not null)
            ApplySelection(pendingId);
    }

    public override void Discard() => pendingId = null;

    protected abstract void ApplySelection(string itemId);

    protected abstract void PreviewSelection(PlayerProfileView view, string itemId);

    protected override void OnEnabled() => Populate();

    private IEnumerator CenterSelection()
    {
        // Waits a frame so that the new buttons have their places before the list scrolls to one.
        yield return null;
        if (buttons.Find(static button => button.Toggle.IsOn) is { } selected)
            ScrollView.ScrollChildToCenterImmediate(selected.Transform);
    }
}
