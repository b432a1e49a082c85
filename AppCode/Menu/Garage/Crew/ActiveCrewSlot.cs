/*
 * Shows one slot of the pending crew and passes the player's changes to the
 * CrewManagementController. Refresh copies the slot's state from the controller, including the
 * moment it unlocks, and Update then counts down from that copy. Clicks go to the owner's
 * callbacks, while drops and removals go straight to the controller. The slot does not redraw its
 * member itself after such a change: Crew and the icon change only in Refresh, which must also run
 * before the slot is used.
 */
using Engine.Injection;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Kit.Dragging;
using PDLX.Kit.Icons;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Garage.Crew;

/// <summary>One slot of the crew on duty, and the drop target for a member from the grid.</summary>
public sealed class ActiveCrewSlot : Component, IDropHandler, IInjectOnLoad
{
    private readonly Countdown countdown = new(units: 3);
    private bool isWithinLimit;
    private bool willGetCooldown;
    /// <summary>
    /// A moment rather than a duration, so each frame can work out the rest without asking the
    /// controller again. Before the first Refresh it lies far in the past, which counts as
    /// unlocked.
    /// </summary>
    private DateTime unlockTime;
    private int slotIndex;
    private Action<int>? onSelect;
    private Action<int>? onDoubleClick;

    public required Image IconImage { get; init; }

    public required Label NameText { get; init; }

    public required SceneObject FilledOverlay { get; init; }

    public required SceneObject RemoveButton { get; init; }

    public required SceneObject Lock { get; init; }

    /// <summary>A plus on an empty slot, and a lock on one beyond the limit.</summary>
    public required Image CrewSlotIcon { get; init; }

    public required Label CooldownText { get; init; }

    public required SceneObject CooldownPlate { get; init; }

    public required SceneObject SelectionFrame { get; init; }

    public required SceneObject DraggingActiveEmptyIndicator { get; init; }

    public CrewMember? Crew { get; private set; }

    /// <summary>
    /// Asks the controller anew each time, but takes the limit from the last Refresh.
    /// </summary>
    private bool AcceptsCrew => isWithinLimit && Controller.CanAdjustSlot(slotIndex);

    [InjectedProperty]
    private CrewManagementController Controller { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    /// <param name="onDoubleClick">Called for a click on the slot while it is selected, however much later.</param>
    public void Refresh(int slotIndex, Action<int> onSelect, Action<int> onDoubleClick)
    {
        this.slotIndex = slotIndex;
        this.onSelect = onSelect;
        this.onDoubleClick = onDoubleClick;
        // A refresh drops the selection, so the next click selects again instead of counting as
        // the second one.
        Deselect();
        var member = Controller.GetPendingSlot(slotIndex);
        // The icon is loaded only when the member has changed, since Refresh may run often with
        // the same one.
        if (member != Crew)
            member?.LoadIcon(IconImage);
        Crew = member;
        isWithinLimit = slotIndex < Controller.ActiveCrewLimit;
        willGetCooldown = Controller.SlotWillGetCooldown(slotIndex);
        unlockTime = TimeSource.Now + Controller.TimeUntilSlotAdjustment(slotIndex);

        NameText.Text = member?.Name ?? "";
        FilledOverlay.IsActive = member is not null;
        CrewSlotIcon.Sprite = GameIcons.Find(isWithinLimit ? "plus" : "lock");
        CrewSlotIcon.SceneObject.IsActive = member is null;
        UpdateCooldownText();
    }

    public void OnClick()
    {
        // The frame is flipped first and then picks the callback: a click on an unselected slot
        // calls onSelect, the next one clears the frame and calls onDoubleClick.
        SelectionFrame.IsActive = !SelectionFrame.IsActive;
        (SelectionFrame.IsActive ? onSelect : onDoubleClick)?.Invoke(slotIndex);
    }

    public void Deselect() => SelectionFrame.IsActive = false;

    public void Remove() => Controller.ClearPendingSlot(slotIndex);

    /// <summary>
    /// Marks only empty slots, although OnDrop also takes a member onto a filled one.
    /// </summary>
    public void SetDraggingActiveEmptyIndicator(bool crewDragActive) =>
        DraggingActiveEmptyIndicator.IsActive = crewDragActive && Crew is null && AcceptsCrew;

    public void OnDrop(PointerEvent pointer)
    {
        // Ignores drags that carry something other than a crew member, and slots that are locked
        // or beyond the limit.
        if (pointer.DragHandler?.GetComponent<DraggableImage>() is not { Payload: CrewMember member } dragged || !AcceptsCrew)
            return;

        // Seating the member hides the dragged cell, which ends the drag.
        dragged.ConsumeDroppedImage();
        Controller.SetPendingSlot(slotIndex, member);
    }

    protected override void Update() => UpdateCooldownText();

    private void UpdateCooldownText()
    {
        // With an unlock at 12:00:00 and the time 11:59:30, 30 seconds remain and the lock shows;
        // from 12:00:00 on the value is zero or negative and the lock goes.
        var locked = unlockTime - TimeSource.Now;
        Lock.IsActive = locked > TimeSpan.Zero;
        RemoveButton.IsActive = Crew is not null && !Lock.IsActive;

        // A slot that is about to get a cooldown shows the full duration, which stands still;
        // otherwise the remaining lock time runs down.
        var cooldown = willGetCooldown ? Controller.CooldownDuration : locked;
        CooldownPlate.IsActive = cooldown > TimeSpan.Zero;
        if (countdown.TryUpdate(cooldown, out var time))
            CooldownText.Text = $"\ue01e {time}";
    }
}
