/*
 * Lets the player rearrange the crew by click or drag and hands the result to the controller. The
 * page itself keeps just the selection; the slots under edit live in the controller, whose
 * PendingChanged event redraws the button, slots, grid and description through RefreshUI. Enabling
 * the page subscribes and then begins a session, so the first full redraw comes from that event.
 * Confirming goes through ApplyChanges, while leaving goes through a discard question and ends in
 * ClosePanel.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Widgets;
using PDLX.Services;

namespace PDLX.Menu.Garage.Crew;

/// <summary>The page on which crew members are put on duty. Its edits stay pending until the player confirms them.</summary>
public sealed class CrewManagementPanel : Component, IFocusable, IInjectOnLoad
{
    private const int GridSize = 20;
    private const float ToastSeconds = 2f;

    /// <summary>
    /// Filled once by CreateGrid; RefreshGrid relies on a cell's index being the member's index in
    /// the catalogue.
    /// </summary>
    private readonly List<CrewMemberGridEntry> cells = [];
    private CrewMember? selectedCrew;

    public required ActiveCrewSlot[] Slots { get; init; }

    public required CrewMemberGridEntry CellTemplate { get; init; }

    public required CrewDescriptionView Description { get; init; }

    public required Label CooldownNote { get; init; }

    public required Button MakeChangesButton { get; init; }

    /// <summary>Its listeners leave the page.</summary>
    public UiEvent ClosePanel { get; } = new();

    public int FocusPriority => FocusPriorities.Panel;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private CrewManagementController Controller { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    private IBadgeService Badges { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    public IFocusable.BackPressedResult BackPressed()
    {
        if (!CanvasGroup.AllowsInteraction(SceneObject))
            return IFocusable.BackPressedResult.Skipped;

        // Handled is returned without waiting for the player's answer, because the closing runs on
        // as a separate task.
        CloseDialogAfterConfirm();
        return IFocusable.BackPressedResult.Handled;
    }

    public void CloseDialogAfterConfirm() => AsyncUtil.FireAndForget(CloseAfterConfirmAsync());

    public void ApplyChanges()
    {
        // On success the controller raises PendingChanged, and the redraw turns the button off
        // because pending and saved slots now match. On failure the pending slots stay as they
        // were.
        if (Controller.MakeChanges(out var error))
            AnalyticsMainMenuEvents.CrewSet(Controller.ActiveCrew.Select(static member => member.ID));
        else
            Messages.GameMessages.QueueAlert(error);
    }

    public void RefreshUI()
    {
        MakeChangesButton.IsInteractable = Controller.HasPendingChanges;
        RefreshActiveSlots();
        RefreshGrid();
        UpdateDescriptionArea();
    }

    public void RefreshActiveSlots()
    {
        foreach (var (index, slot) in Slots.Index())
            slot.Refresh(index, OnActiveSlotSelected, OnActiveSlotDoubleClicked);
    }

    public void RefreshGrid()
    {
        var catalogue = Configuration.Inventory.GetItems<CrewMember>();
        var owned = Controller.OwnedCrew.ToHashSet();
        for (var i = 0; i < cells.Count; i++)
        {
            // A position past the end of the catalogue counts as locked, like an unowned member:
            // with 12 members, cells 12 to 19 show the lock. A member on duty gives no crew but no
            // lock either, so that cell is empty.
            var member = i < catalogue.Length && owned.Contains(catalogue[i]) ? catalogue[i] : null;
            var isFree = member is not null && !Controller.GetPendingIsActive(member);
            cells[i].Initialize(isFree ? member : null, isLocked: member is null, OnGridEntrySelected, OnGridEntryDoubleClicked);
        }
    }

    public void UpdateDescriptionArea() => Description.Show(selectedCrew, ownsCrew: Controller.OwnedCrew.Any());

    /// <summary>Creates the cells, unless they exist.</summary>
    public void CreateGrid()
    {
        if (cells.Count > 0)
            return;
        DI.ShowCopies(CellTemplate, cells, GridSize);
        foreach (var cell in cells)
        {
            cell.DraggableImage.DragStarted += () => OnDragStarted(cell);
            cell.DraggableImage.DragEnded += () => ShowDropTargets(false);
        }
    }

    protected override void OnCreated() => CreateGrid();

    protected override void OnEnabled()
    {
        UpdateSelection(null);
        CooldownNote.Text =
            $"\ue01e A slot stays locked for {TimeUtil.StringFromTimespan(Controller.CooldownDuration, 2)} after it is filled";
        // Subscribed before BeginSession, which raises the event; in the other order the slots and
        // grid would not be drawn on opening.
        Controller.PendingChanged += RefreshUI;
        Controller.BeginSession();
        FocusManager.PushFocus(this);
        Badges.ClearAllChildren(Configuration.BadgeLocations.NewCrew);
    }

    protected override void OnDisabled()
    {
        // Covers a page that is hidden in mid-drag, so that the targets are not still showing when
        // it opens again.
        ShowDropTargets(false);
        Controller.PendingChanged -= RefreshUI;
        FocusManager.PopFocus(this);
    }

    private async Task CloseAfterConfirmAsync()
    {
        // The page can be destroyed while the question is open, hence the check after the wait.
        if (await Controller.ConfirmDiscardAsync() && this.IsAlive())
            ClosePanel.Invoke();
    }

    private void OnDragStarted(CrewMemberGridEntry cell)
    {
        // Not framed as if it were clicked: a short drag is a click, and the second click gives the member a slot.
        UpdateSelection(cell.Crew);
        ShowDropTargets(true);
    }

    private void ShowDropTargets(bool isDragging)
    {
        foreach (var slot in Slots)
            slot.SetDraggingActiveEmptyIndicator(isDragging);
    }

    private void OnGridEntrySelected(CrewMemberGridEntry cell) => UpdateSelection(cell.Crew);

    /// <summary>With every slot taken, the member replaces the one in the last slot that is not locked.</summary>
    private void OnGridEntryDoubleClicked(CrewMemberGridEntry cell)
    {
        UpdateSelection(null);
        // With slots 0 to 2 taken and slot 2 on cooldown, FirstEmptySlotIndex is -1 and
        // LastUnlockedSlotIndex is 1, so the member goes to slot 1.
        var slot = Controller.FirstEmptySlotIndex >= 0 ? Controller.FirstEmptySlotIndex : Controller.LastUnlockedSlotIndex;
        if (slot >= 0)
            Controller.SetPendingSlot(slot, cell.Crew);
        else
            Toasts.ShowToast("Every crew slot is locked for now.", ToastSeconds);
    }

    private void OnActiveSlotSelected(int index) => UpdateSelection(Controller.GetPendingSlot(index));

    private void OnActiveSlotDoubleClicked(int index) => UpdateSelection(null);

    private void UpdateSelection(CrewMember? member)
    {
        selectedCrew = member;
        // The null test is needed because an empty cell has a null Crew too and would otherwise
        // count as a match and keep its frame.
        foreach (var cell in cells.Where(cell => member is null || cell.Crew != member))
            cell.Deselect();
        foreach (var slot in Slots.Where(slot => member is null || slot.Crew != member))
            slot.Deselect();
        UpdateDescriptionArea();
    }
}
