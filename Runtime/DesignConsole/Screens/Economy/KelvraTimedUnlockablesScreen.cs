/*
 * Shows a timed-unlock system as a list of slots followed by management buttons and the items that
 * can be added. Reset reads the controller and the model and builds all controls as fixed text.
 * Each button goes through AddAction, which performs its action and then calls Reset, so the
 * labels show the state after the last action and don't tick. Changes to a slot's progress go
 * through the controller, while adding and clearing go to the model.
 */
using Engine.Injection;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Fills, speeds up, opens and clears the slots of one timed-unlock system. Times are read after each action.</summary>
/// <param name="items">Those that may be put into a slot.</param>
public sealed class KelvraTimedUnlockablesScreen<TItem, TModel, TController>(string title, IReadOnlyList<TItem> items)
    : SaveGameScreen(title)
    where TItem : class, ITimedUnlockable
    where TModel : TimedUnlockSlotModel<TItem>
    where TController : TimedUnlockSlotController<TItem, TModel>
{
    [InjectedProperty]
    private TController Controller { get; set; } = null!;

    [InjectedProperty]
    private TModel Model { get; set; } = null!;

    /// <summary>
    /// The slot count is read when the property is called, so a change in the number of slots is
    /// picked up by the next rebuild.
    /// </summary>
    private IEnumerable<int> SlotIndexes => Enumerable.Range(0, Model.GetSlots().Count);

    public override void OnPush() => Reset();

    public override void OnShow() => Reset();

    private static string Shorten(TimeSpan duration) => TimeUtil.StringFromTimespan(duration, 2, showSmallestEmptyUnits: true);

    private void Reset()
    {
        RemoveAllControls();
        AddText($"<b>Item Slots ({Model.GetSlots().Count})</b>");
        AddSpace();
        foreach (var index in SlotIndexes)
        {
            // An index without a view model is left out, and the remaining slots keep their own
            // numbers.
            if (Controller.GetSlotViewModel(index) is not { } slot)
                continue;

            AddSlot(index, slot);
            AddSpace();
        }

        AddText("<b>Management</b>");
        AddAction("Clear All Slots", ClearAllSlots);
        AddAction("Open All Ready Items", OpenAllReadyItems);
        AddSpace();
        AddAvailableItems();
    }

    /// <summary>
    /// Offers only the actions that fit the slot's state. Empty is tested first and returns early,
    /// so an empty slot has no Clear button; then ready, unlocking and waiting are told apart in
    /// that order.
    /// </summary>
    private void AddSlot(int index, TimedUnlockSlotViewModel<TItem> slot)
    {
        AddText($"<b>Slot {index}</b>");
        if (slot.IsEmpty)
        {
            AddText("Status: <color=grey>Empty</color>");
            return;
        }

        AddText($"Item: {slot.Item?.Name}");
        if (slot.IsReadyToOpen)
        {
            AddText("Status: <color=green>Ready to Open!</color>");
            AddAction($"Open Item in Slot {index}", () => Controller.OpenItemInSlot(index));
        }
        else if (slot.IsUnlocking)
        {
            AddCountdown(index, slot);
        }
        else
        {
            AddText("Status: <color=yellow>Waiting to Unlock</color>");
            AddAction($"Start Unlocking Slot {index}", () => Controller.TryStartUnlocking(index));
        }

        AddAction($"Clear Slot {index}", () => Model.GetSlot(index)?.Clear());
    }

    private void AddCountdown(int index, TimedUnlockSlotViewModel<TItem> slot)
    {
        AddText($"Time Remaining: {Shorten(slot.TimeRemaining)}");
        // Without a cost there is no early unlock to offer, so both the text and the button are
        // left out.
        if (slot.EarlyUnlockCost is { } cost)
        {
            AddText($"Early Unlock Cost: {cost}");
            AddAction($"Early Unlock Slot {index}", () => Controller.TryEarlyUnlock(index));
        }

        var skip = slot.WatchVideoSkipTime;
        // A skip of zero or less would not advance the countdown, so neither skip button is added.
        if (skip <= TimeSpan.Zero)
            return;

        AddText($"Watch Video Skip Time: {skip}");
        AddAction($"Skip {skip}", () => Controller.AdvanceUnlockTimeForSlot(index, skip, TimedUnlockSkipTimeSource.Cheat));
        // Advances by the same time as the button above and differs only in the source passed on.
        // The controller is called directly, without playing an ad here.
        AddAction($"Skip via ad {skip}", () => Controller.AdvanceUnlockTimeForSlot(index, skip, TimedUnlockSkipTimeSource.Ad));
    }

    private void AddAvailableItems()
    {
        AddText("<b>Available Items</b>");
        // Items with a duration of zero or less are left out. The rest are sorted with the
        // shortest first, and equal durations keep their given order.
        var timed = items.Where(static item => item.UnlockDuration > TimeSpan.Zero).OrderBy(static item => item.UnlockDuration).ToList();
        foreach (var item in timed)
            AddAction($"{item.ID} - {item.Name} ({Shorten(item.UnlockDuration)})", () => Model.TryAddItemToSlot(item.ID));
        if (timed.Count == 0)
            AddText("<color=grey>No items with unlock duration found</color>");
    }

    private void AddAction(string label, Action action) =>
        AddButton(
            label,
            () =>
            {
                // The action must come before Reset, or the labels would show the old state. A
                // result such as that of TryStartUnlocking is dropped, so the redrawn slot is the
                // only feedback.
                action();
                Reset();
            }
        );

    private void ClearAllSlots()
    {
        foreach (var slot in Model.GetSlots())
            slot.Clear();
    }

    private void OpenAllReadyItems()
    {
        // Readiness is tested just before each slot's turn. The loop runs over numbers and not
        // over the slot collection, so opening an item can't invalidate the enumeration.
        foreach (var index in SlotIndexes.Where(Model.IsReadyToOpen))
            Controller.OpenItemInSlot(index);
    }
}
