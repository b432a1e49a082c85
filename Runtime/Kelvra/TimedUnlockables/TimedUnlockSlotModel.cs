using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables.Saving;
using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;

namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>
/// Slots in which items wait, count down one at a time, and are then opened. A timer's speed is a formula of the game's state, and
/// it can be cut short for a price or an ad.
/// </summary>
public abstract partial class TimedUnlockSlotModel<T>(
    ITimeSource timeSource,
    CurrencyManager currencyManager,
    ScheduledAction.Builder scheduler
)
    where T : class, ITimedUnlockable
{
    private const string EarlyUnlockSource = "Early Unlock";

    /// <summary>The content or the timer of the slot with this index has changed.</summary>
    public event Action<int>? SlotUpdated;

    /// <summary>The timer of the slot with this index has run out.</summary>
    public event Action<int>? SlotReadyToOpen;

    protected DateTime Now => timeSource.Now;

    public virtual void BecomeCurrentGame()
    {
        GetSlotsCollection().EnsureSlotCount(GetConfiguration().MaxSlots);
        CheckForCompletedTimers();
        RecalculateUnlockTimesForAllSlots();
    }

    public virtual void ResignCurrentGame() => CancelCompletion();

    public IReadOnlyList<TimedUnlockSlotData> GetSlots() => GetSlotsCollection().Slots;

    /// <summary>Null when there is no such slot.</summary>
    public TimedUnlockSlotData? GetSlot(int slotIndex) => GetSlots().ElementAtOrDefault(slotIndex);

    /// <summary>Null when the slot is empty.</summary>
    public T? GetItemInSlot(int slotIndex) => GetSlot(slotIndex) is { IsEmpty: false } slot ? GetItem(slot.ItemID!) : null;

    public bool IsReadyToOpen(int slotIndex) => GetSlot(slotIndex)?.IsReadyToOpen(Now) == true;

    /// <summary>Slots beyond a lowered maximum are kept until their items are opened, but take no new ones.</summary>
    public bool HasEmptySlots() => GetSlots().Count(slot => !IsFree(slot)) < Math.Min(GetSlots().Count, GetConfiguration().MaxSlots);

    public bool HasUnseenFilledSlots() => GetSlotsCollection().HasUnseenFilledSlots();

    public void MarkAllFilledSlotsAsSeen() => GetSlotsCollection().MarkAllFilledSlotsAsSeen();

    /// <summary>The full time for an item that has not been started.</summary>
    public TimeSpan GetTimeRemaining(int slotIndex) =>
        GetSlot(slotIndex) switch
        {
            null or { IsEmpty: true } => TimeSpan.Zero,
            { IsUnlocking: false } waiting => waiting.BaseUnlockDuration,
            var started => started.IsReadyToOpen(Now) ? TimeSpan.Zero : started.UnlockCompleteTime - Now,
        };

    /// <summary>What one watched ad is worth now.</summary>
    public TimeSpan GetWatchVideoSkipTime(int slotIndex)
    {
        var context = CreateContext(Now);
        context["slot"] = slotIndex;
        var hours = GetConfiguration().WatchVideoSkipTimeHours.GetValue<double>(context);
        return double.IsFinite(hours) ? ToDuration(hours * TimeSpan.SecondsPerHour) : TimeSpan.Zero;
    }

    public TimedUnlockSlotError TryAddItemToSlot(string? itemID)
    {
        if (itemID is null || GetItem(itemID) is not { } item)
            return TimedUnlockSlotError.InvalidItem;
        if (!HasEmptySlots())
            return TimedUnlockSlotError.AllSlotsFull;

        var (index, slot) = GetSlots().Index().Where(entry => IsFree(entry.Item)).MaxBy(static entry => entry.Item.IsEmpty);
        slot.Clear();
        slot.ItemID = itemID;
        slot.BaseUnlockDuration = item.UnlockDuration;
        SlotUpdated?.Invoke(index);
        return TimedUnlockSlotError.None;
    }

    public TimedUnlockSlotError StartUnlocking(int slotIndex)
    {
        var now = Now;
        if (GetItemInSlot(slotIndex) is not { } item)
            return TimedUnlockSlotError.InvalidItem;
        if (GetSlotsCollection().HasUnlockingSlot(now))
            return TimedUnlockSlotError.AnotherSlotUnlocking;
        if (IsReadyToOpen(slotIndex))
            return TimedUnlockSlotError.NoTimeLeftToSkip;

        GetSlots()[slotIndex].StartUnlocking(now, CalculateUnlockDuration(item, now), item.UnlockDuration);
        OnTimerChanged(slotIndex);
        return TimedUnlockSlotError.None;
    }

    /// <summary>The share of the item's price for the time that is left; null when there is nothing to pay for.</summary>
    public ISpendable? CalculateEarlyUnlockCost(int slotIndex)
    {
        if (IsReadyToOpen(slotIndex) || GetItemInSlot(slotIndex) is not { EarlyUnlockCost.Amount: > 0 } item)
            return null;

        var slot = GetSlots()[slotIndex];
        if (slot.OriginalUnlockDuration <= TimeSpan.Zero)
        {
            if (item.UnlockDuration <= TimeSpan.Zero)
                return null;
            slot.OriginalUnlockDuration = item.UnlockDuration;
        }

        var cost = item.EarlyUnlockCost;
        if (!slot.IsUnlocking)
            return GetSlotsCollection().HasUnlockingSlot(Now) ? currencyManager.GetSpendable(cost, EarlyUnlockSource) : null;

        var share = (slot.UnlockCompleteTime - Now) / slot.OriginalUnlockDuration;
        return currencyManager.GetSpendable(cost.Currency, Math.Max(1, (int)Math.Ceiling(share * cost.Amount)), EarlyUnlockSource);
    }

    public TimedUnlockSlotError UnlockEarly(int slotIndex)
    {
        if (CalculateEarlyUnlockCost(slotIndex) is not { } cost)
            return TimedUnlockSlotError.CannotUnlockEarly;
        if (!cost.Spend())
            return TimedUnlockSlotError.InsufficientFunds;

        GetSlots()[slotIndex].FinishUnlocking(Now);
        OnTimerChanged(slotIndex);
        return TimedUnlockSlotError.None;
    }

    /// <summary>Empties the slot and gives its item to the player; null while it is not ready.</summary>
    public T? OpenItemInSlot(int slotIndex)
    {
        if (GetItemInSlot(slotIndex) is not { } item || !IsReadyToOpen(slotIndex))
            return null;

        GetSlots()[slotIndex].Clear();
        AwardItem(item);
        SlotUpdated?.Invoke(slotIndex);
        return item;
    }

    protected abstract TimedUnlockSlotsCollection GetSlotsCollection();

    protected abstract TimedUnlockSlotSystemConfiguration GetConfiguration();

    /// <summary>Null when no item of this kind has the ID.</summary>
    protected abstract T? GetItem(string itemID);

    /// <summary>The game's state at a moment, for the formulas of speed and skip time.</summary>
    protected abstract EvaluatorVariables CreateContext(DateTime atTime);

    /// <summary>The moments after the start and up to the end at which something expires that may change the speed.</summary>
    protected abstract IEnumerable<DateTime> GetExpirationDatesBetween(DateTime start, DateTime end);

    protected abstract void AwardItem(T item);

    /// <summary>
    /// An item that is not in the catalogue cannot be opened. It stays until its slot is needed, because the game starts before hosted
    /// configuration adds its own items.
    /// </summary>
    private bool IsFree(TimedUnlockSlotData slot) => slot.IsEmpty || GetItem(slot.ItemID!) is null;
}
