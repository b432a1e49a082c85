/*
 * Stands between the slot model and the views: a view reads a snapshot from GetSlotViewModel,
 * passes the player's actions on, and listens to SlotUpdated to know when to read again. Rules and
 * state stay in the model; the controller keeps no slot data, so a snapshot is computed at the
 * time of the call and does not change afterwards. Subclasses can add steps around starting,
 * paying and opening.
 */
namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>What screens can do with the slots.</summary>
public class TimedUnlockSlotController<T, TModel>
    where T : class, ITimedUnlockable
    where TModel : TimedUnlockSlotModel<T>
{
    public TimedUnlockSlotController(TModel model)
    {
        Model = model;
        // Both signals end in the same event, since a timer that runs out also changes what is
        // shown. The model can raise both for one completion, so a handler of SlotUpdated must
        // bear being called twice.
        model.SlotUpdated += OnSlotUpdated;
        model.SlotReadyToOpen += OnSlotUpdated;
    }

    /// <summary>The slot with this index needs to be shown anew.</summary>
    public event Action<int>? SlotUpdated;

    protected TModel Model { get; }

    /// <summary>Null when there is no such slot.</summary>
    public TimedUnlockSlotViewModel<T>? GetSlotViewModel(int slotIndex) =>
        Model.GetSlot(slotIndex) is { } slot
            ? new TimedUnlockSlotViewModel<T>(
                Model.GetItemInSlot(slotIndex),
                slot.IsEmpty,
                slot.IsUnlocking,
                Model.IsReadyToOpen(slotIndex),
                Model.GetTimeRemaining(slotIndex),
                Model.CalculateEarlyUnlockCost(slotIndex),
                Model.GetWatchVideoSkipTime(slotIndex)
            )
            : null;

    public virtual TimedUnlockSlotError TryStartUnlocking(int slotIndex) => Model.StartUnlocking(slotIndex);

    public virtual TimedUnlockSlotError TryEarlyUnlock(int slotIndex) => Model.UnlockEarly(slotIndex);

    public virtual T? OpenItemInSlot(int slotIndex) => Model.OpenItemInSlot(slotIndex);

    public TimedUnlockSlotError AdvanceUnlockTime(TimeSpan duration, string source) => Model.AdvanceUnlockTime(duration, source);

    public TimedUnlockSlotError AdvanceUnlockTimeForSlot(int slotIndex, TimeSpan duration, string source) =>
        Model.AdvanceUnlockTimeForSlot(slotIndex, duration, source);

    public bool HasReadyItems() => Enumerable.Range(0, Model.GetSlots().Count).Any(Model.IsReadyToOpen);

    public bool HasEmptySlots() => Model.HasEmptySlots();

    public bool HasUnseenFilledSlots() => Model.HasUnseenFilledSlots();

    public void MarkAllFilledSlotsAsSeen() => Model.MarkAllFilledSlotsAsSeen();

    private void OnSlotUpdated(int slotIndex) => SlotUpdated?.Invoke(slotIndex);
}
