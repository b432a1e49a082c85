/*
 * Connects the part list to the garage: events from the garage, the inventory, the view and the
 * page transitions end in PopulatePartList, UpdateUpgradesAvailable or both. PopulatePartList
 * fills the PartListModel from PartListSource, has the view show it and then raises
 * AfterPopulatePartList. Inventory changes and ForceRefresh only set stale flags, which Update
 * works off once per frame. A jump to an upgrade stores flashingPart, and its card flashes until
 * the next counter update clears it.
 */
using System.Collections;
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartPanel;
using PDLX.Menu.Garage.Parts;
using PDLX.SaveData;
using PDLX.StateMachine.GaragePage;
using PDLX.Tips;
using static PDLX.Menu.Garage.PartPanel.VehiclePartManagementPanel;

namespace PDLX.Menu.Garage.PartList;

/// <summary>Runs the part list of the edit-car view: keeps it in step with the garage and leads the player to upgradable parts.</summary>
public sealed class PartListPanel : Component, IInjectOnLoad
{
    private bool isEditingCar;
    /// <summary>
    /// Also covers the counter, because the rebuild that Update then runs refreshes both.
    /// </summary>
    private bool isListStale;
    private bool isCounterStale;

    /// <summary>The target of the last jump to an upgrade.</summary>
    private VehiclePart? flashingPart;

    /// <summary>
    /// Raised last in each rebuild, when the cards show their new parts. The drag registry uses it
    /// to subscribe to new cards and to end a running drag.
    /// </summary>
    public event Action? AfterPopulatePartList;

    public required PartListView View { get; init; }

    public required VehiclePartManagementPanel PartManagementPanel { get; init; }

    public required Label UpgradesAvailableCountText { get; init; }

    public required Label UpgradesAvailableText { get; init; }

    public required Button NavigateToNextUpgradeButton { get; init; }

    public required TextInput CurrentSearch { get; init; }

    public int PartsPerPage { get; init; } = 8;

    public int VehiclePartsPerPage { get; init; } = 4;

    /// <summary>
    /// Created on first use, because the page sizes are init properties and get their values only
    /// after the field initializers have run.
    /// </summary>
    private PartListModel List => field ??= new PartListModel(PartsPerPage, VehiclePartsPerPage);

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private VehiclePartManagementController Parts { get; set; } = null!;

    [InjectedProperty]
    private PartListSource Source { get; set; } = null!;

    [InjectedProperty]
    private GameDataManager GameDataManager { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private IBadgeService Badges { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private MainGarageState.TransitionToEditCarState ToEditCar { get; set; } = null!;

    [InjectedProperty]
    private EditCarState.TransitionToMainGarageState FromEditCar { get; set; } = null!;

    public void PopulatePanel()
    {
        // The counter comes second: it stops the flashing that the rebuild may have switched on,
        // so a full refresh also ends a jump to an upgrade.
        PopulatePartList();
        UpdateUpgradesAvailable();
    }

    /// <summary>Rebuilds the list with the next frame, once for any number of calls.</summary>
    public void ForceRefresh() => isListStale = true;

    /// <param name="searchText">Unused: the terms are read from <see cref="CurrentSearch"/>.</param>
    public void Search(string searchText) => PopulatePanel();

    public void ToggleShowAll() => Messages.GameMessages.QueueAlert("Filter coming soon!", "Coming Soon");

    /// <summary>Opens a tab at the page of its equipped part.</summary>
    public void SelectPartType(VehiclePartType partType)
    {
        // Selecting the type opens its first page, which stays open when no part of the type is
        // equipped or the search hides it.
        List.SelectType(partType);
        PopulatePartList(GameDataManager.GetSelectedPart(partType)?.Part);
    }

    public void GoToPage(int pageIndex)
    {
        // Besides pages out of range, the open page is ignored too, since a needless rebuild would
        // end a drag in progress.
        if (pageIndex < 0 || pageIndex >= List.PageCount || pageIndex == List.PageIndex)
            return;

        List.GoToPage(pageIndex);
        PopulatePartList();
    }

    /// <summary>Shows and flashes the upgradable entry after the one shown last, wrapping around.</summary>
    public void ScrollToNextUpgrade()
    {
        // Looks through all tabs, but only at entries that matched the search at the last fill.
        var upgradable = List.AllEntries.Where(Parts.HasPartsToUpgrade).Select(static entry => entry.Part).ToList();
        if (upgradable.Count == 0)
            return;

        // IndexOf gives -1 for null or a part that is no longer upgradable, so the walk starts at
        // entry 0. With three entries, the one after index 2 is (2 + 1) % 3 = 0.
        flashingPart = upgradable[(upgradable.IndexOf(flashingPart!) + 1) % upgradable.Count];
        PopulatePartList(flashingPart);
    }

    protected override void Start()
    {
        // Each handler added here to the garage, the inventory or a transition needs its
        // counterpart in OnDestroyed, or those objects would go on calling a destroyed panel.
        View.TabClicked += SelectPartType;
        View.PageRequested += GoToPage;
        Garage.VehicleBodyChanged += OnVehicleBodyChanged;
        Garage.PartUpdated += OnPartUpdated;
        Parts.PartSwapped += OnPartSwapped;
        Parts.PartUpgraded += OnPartUpgraded;
        Parts.PartInfoRequested += OnViewPartInfo;
        Parts.PartSelected += OnPartSelected;
        Parts.PartSectionSelected += OnPartSectionSelected;
        Inventory.Spent += OnInventoryChanged;
        Inventory.Earned += OnInventoryChanged;
        ToEditCar.FinishTransition += OnEditCarOpened;
        FromEditCar.BeginTransition += OnEditCarClosing;

        // The list is still hidden, so it is filled after the frame in which the rest of the page is.
        ThreadingUtil.Instance.RunLater(() => isListStale = true);
    }

    protected override void Update()
    {
        // One branch is enough, as PopulatePanel updates the counter as well.
        if (isListStale)
            PopulatePanel();
        else if (isCounterStale)
            UpdateUpgradesAvailable();
    }

    protected override void OnDestroyed()
    {
        Garage.VehicleBodyChanged -= OnVehicleBodyChanged;
        Garage.PartUpdated -= OnPartUpdated;
        Parts.PartSwapped -= OnPartSwapped;
        Parts.PartUpgraded -= OnPartUpgraded;
        Parts.PartInfoRequested -= OnViewPartInfo;
        Parts.PartSelected -= OnPartSelected;
        Parts.PartSectionSelected -= OnPartSectionSelected;
        Inventory.Spent -= OnInventoryChanged;
        Inventory.Earned -= OnInventoryChanged;
        ToEditCar.FinishTransition -= OnEditCarOpened;
        FromEditCar.BeginTransition -= OnEditCarClosing;
    }

    /// <summary>
    /// Shows the list for the current car and search, at the tab and page of the given part if it
    /// is listed. With null, or a part that the search hides, tab and page stay as Fill leaves
    /// them.
    /// </summary>
    private void PopulatePartList(VehiclePart? reveal = null)
    {
        isListStale = false;
        // Fill must precede Reveal, which looks the part up in the new entries and overrides the
        // page that Fill kept.
        List.Fill(Garage.VehicleSelection.VehicleBody!, Source.Find(CurrentSearch.Text));
        List.Reveal(reveal);
        // Skipped outside the edit-car view, so that a rebuild in the background does not undo the
        // null set by OnEditCarClosing.
        if (isEditingCar)
            Parts.CurrentlyDisplayedPartType = List.SelectedType;
        View.Show(List);
        // Looked up only after Show, because a card may stand for another part than before.
        View.FindCard(flashingPart)?.SetUpgradeAvailableFlashing(true);
        AfterPopulatePartList?.Invoke();
    }

    private void UpdateUpgradesAvailable()
    {
        isCounterStale = false;
        var count = Parts.GetUpgradesAvailable();
        UpgradesAvailableCountText.Text = $"{count}";
        UpgradesAvailableText.Text = count == 1 ? "Upgrade" : "Upgrades";
        AnalyticsMainMenuEvents.SetUpgradesAvailable(count);
        NavigateToNextUpgradeButton.IsInteractable = count > 0;
        UpgradesAvailableCountText.Color = count > 0 ? Palette.Ink : Palette.Ash;
        // Ends the flashing and forgets the target, so the next jump starts again at the first
        // upgradable entry.
        View.FindCard(flashingPart)?.SetUpgradeAvailableFlashing(false);
        flashingPart = null;
    }

    private void OnInventoryChanged(string id, int amount)
    {
        // The |= keeps a mark set earlier in the same frame: a spent part followed by an item of
        // another kind still rebuilds the list.
        isListStale |= Configuration.Inventory.Get(id) is VehiclePart or ProjectPart;
        isCounterStale = true;
    }

    private void OnPartUpdated(VehiclePartInstanceData part) => UpdateUpgradesAvailable();

    private void OnPartSwapped(VehiclePartInstanceData? oldPart, VehiclePartInstanceData newPart) => GeneralAudio.PlayPartsSwapped();

    private void OnPartUpgraded(VehiclePartInstanceData part, PartStatsUpgradeTransition transition) =>
        GeneralAudio.PlayPartsUpgradeSuccessful();

    private void OnPartSelected(VehiclePartInstanceData part) => PopulatePartList(part.Part);

    private void OnPartSectionSelected(VehiclePartManagementSection section)
    {
        // Relies on the car's own type being the first tab. Parts opens the second, or the first
        // if it is the only one: Math.Min(1, 1 - 1) = 0. Without tabs nothing happens.
        if (List.PartTypes is [_, ..] types)
            SelectPartType(types[section == VehiclePartManagementSection.Vehicles ? 0 : Math.Min(1, types.Count - 1)]);
    }

    /// <summary>The car list stays open on the new car; any other tab falls back to the first.</summary>
    private void OnVehicleBodyChanged(VehicleBody body)
    {
        // The details compare their part with the previous car.
        PartManagementPanel.Close();
        // Emptied before the rebuild, which reads its terms from this box.
        CurrentSearch.SetSilently("");
        // Must be read first: SelectType(null) drops the open tab, and Fill replaces the car type
        // it is compared with. The null then makes Fill choose the first tab, unless Reveal moves
        // on to the new car.
        var showedVehicles = List.ShowsVehicles;
        List.SelectType(null);
        PopulatePartList(showedVehicles ? body : null);
        UpdateUpgradesAvailable();
    }

    private void OnViewPartInfo(VehiclePartSelectionButton button)
    {
        if (button.PartInstance is not { } part)
            return;

        // Ownership is tested first, so an unowned entry gets only stats and ability. An equipped
        // part gets everything but the equip option, and a car in restoration has its flag added
        // afterwards.
        var context = Parts.GetPartViewModel(part) switch
        {
            { IsOwned: false } => PartManagementContext.ShowStats | PartManagementContext.ShowAbility,
            { IsEquippedPart: true } => PartManagementContext.All & ~PartManagementContext.ShowEquip,
            _ => PartManagementContext.All,
        };
        if (Source.GetRestoration(part) is not null)
            context |= PartManagementContext.ShowRestoration;

        Badges.SetChildVisible(Configuration.BadgeLocations.NewPartInfo, part.Part.ID, false);
        PartManagementPanel.ShowPart(button.Rect, part, context);
    }

    private void OnEditCarOpened(object? sender, EventArgs e)
    {
        // Set once the transition has finished and unset as soon as the way back begins. The type
        // is passed on here because earlier rebuilds left it out.
        isEditingCar = true;
        Parts.CurrentlyDisplayedPartType = List.SelectedType;
        if (
            !Tips.HasSeenTip(TipIds.PartsPartUpgrading)
            && List.AllEntries.FirstOrDefault(entry => entry.Part is not VehicleBody && Parts.HasPartsToUpgrade(entry)) is { } first
        )
            StartRoutine(ShowUpgradeTip(first.Part));
    }

    private void OnEditCarClosing(object? sender, EventArgs e)
    {
        isEditingCar = false;
        Parts.CurrentlyDisplayedPartType = null;
    }

    /// <summary>
    /// Brings the part's card into view, then waits a frame before pointing at it.
    /// </summary>
    private IEnumerator ShowUpgradeTip(VehiclePart part)
    {
        PopulatePartList(part);
        yield return null;
        // The list may have been rebuilt or another tab opened during that frame; without the card
        // there is no tip, and none is shown later by this routine.
        if (View.FindCard(part) is not null)
            Tips.ShowTip(TipIds.PartsPartUpgrading, "partList", part.UpgradeMaterial?.Name, part.Icon);
    }
}
