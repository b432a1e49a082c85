/*
 * Fills pooled tabs and cards from the list given to Show, and hands the page bar a callback.
 * Input changes nothing here: a tab raises TabClicked, the page bar and the wheel raise
 * PageRequested, and the picture stays as it is until Show is called with another list. The last
 * list is kept so that these handlers can turn an index or a wheel step into a type or a page.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Events;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Garage.PartList;

/// <summary>Draws the tabs and the open page of a <see cref="PartListModel"/> with pooled controls.</summary>
public sealed class PartListView : UiComponent, IInjectOnLoad, IScrollHandler
{
    private readonly List<Tab> tabs = [];
    private readonly List<VehiclePartSelectionButton> partCards = [];
    private readonly List<VehiclePartSelectionButton> vehicleCards = [];
    private PartListModel? shown;

    public event Action<VehiclePartType>? TabClicked;

    public event Action<int>? PageRequested;

    public required Tab PartTypeButtonTemplate { get; init; }

    public required VehiclePartSelectionButton SelectablePartButtonTemplate { get; init; }

    public required VehiclePartSelectionButton SelectableVehicleButtonTemplate { get; init; }

    public required PaginationBar PaginationBar { get; init; }

    public float SelectedButtonScale { get; init; } = 1.06f;

    public float UnselectedButtonScale { get; init; } = 1f;

    /// <summary>The cards of the open page.</summary>
    public IEnumerable<VehiclePartSelectionButton> Cards => partCards.Concat(vehicleCards).Where(static card => card.SceneObject.IsActive);

    [InjectedProperty]
    private IInstantiator Instantiator { get; set; } = null!;

    [InjectedProperty]
    private PartListSource Source { get; set; } = null!;

    public void Show(PartListModel list)
    {
        // Set before the tabs are touched, because their handlers look up types in this list.
        shown = list;
        ShowTabs(list);
        ShowCards(list);
        PaginationBar.Show(list.PageCount, list.PageIndex, page => PageRequested?.Invoke(page));
    }

    /// <summary>
    /// Searches the open page alone, so a part on another page gives null.
    /// </summary>
    public VehiclePartSelectionButton? FindCard(VehiclePart? part) => Cards.FirstOrDefault(card => card.PartInstance?.Part == part);

    /// <summary>The wheel turns the pages.</summary>
    public void OnScroll(PointerEvent pointer)
    {
        // Just the sign of the wheel counts: on page 2, a scroll of 3 asks for page 1 and one of
        // -0.5 for page 3.
        if (shown is not null)
            PageRequested?.Invoke(shown.PageIndex - Math.Sign(pointer.Scroll.Y));
    }

    private void ShowTabs(PartListModel list)
    {
        // Counted before the pool grows, so that a reused tab is not subscribed again: going from
        // 3 tabs to 5 adds handlers for indexes 3 and 4.
        var known = tabs.Count;
        Instantiator.ShowCopies(PartTypeButtonTemplate, tabs, list.PartTypes.Count);
        foreach (var (index, tab) in tabs.Index().Skip(known))
            tab.Toggle.Changed.Add(isOn => OnTabChanged(index, isOn));

        foreach (var (tab, type) in tabs.Zip(list.PartTypes))
        {
            var isSelected = type == list.SelectedType;
            tab.SceneObject.Name = tab.Title.Text = type.DisplayName;
            tab.Toggle.SetSilently(isSelected);
            tab.Transform.LocalScale = new Vector3(isSelected ? SelectedButtonScale : UnselectedButtonScale);
        }
    }

    private void OnTabChanged(int index, bool isOn)
    {
        if (isOn && shown!.PartTypes[index] != shown.SelectedType)
            TabClicked?.Invoke(shown.PartTypes[index]);
    }

    private void ShowCards(PartListModel list)
    {
        var entries = list.Page.ToList();
        // One pool is asked for no cards, so Cards yields a single kind and pairs with the entries
        // in order.
        Instantiator.ShowCopies(SelectablePartButtonTemplate, partCards, list.ShowsVehicles ? 0 : entries.Count);
        Instantiator.ShowCopies(SelectableVehicleButtonTemplate, vehicleCards, list.ShowsVehicles ? entries.Count : 0);
        foreach (var (card, entry) in Cards.Zip(entries))
        {
            card.SceneObject.Name = $"{entry.Part.Name} card";
            // A reused card may still flash for its earlier entry.
            card.SetUpgradeAvailableFlashing(false);
            card.Initialize(entry, showStatic: true);
            if (Source.GetRestoration(entry) is { } restoration)
                card.OverrideUpgradeDisplay(restoration.ProgressText, restoration.PercentComplete, hasPartsToUpgrade: false);
        }
    }
}
