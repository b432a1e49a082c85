/*
 * Keeps a timer as two linked values: the work left at UnlockStartTime, and the clock time at
 * which that work ends at the present speed. Skipping shortens both; recalculating books the work
 * done since the start and sets both anew. Either way ends in ScheduleNextUnlockCompletion, which
 * keeps one scheduled action for the earliest end. When that falls due, the slot is announced and
 * the next end is scheduled.
 */
using Lattix.Kelvra.TimedUnlockables.Saving;
using Lattix.Util.Time;

namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>The running timer: its speed, skipping, and the signal at its end. Work is measured in seconds at speed 1.</summary>
public abstract partial class TimedUnlockSlotModel<T>
{
    private ScheduledAction? completion;

    /// <summary>Skips time on whichever slot is counting down.</summary>
    /// <param name="source">One of <see cref="TimedUnlockSkipTimeSource"/>.</param>
    public TimedUnlockSlotError AdvanceUnlockTime(TimeSpan duration, string source)
    {
        if (duration <= TimeSpan.Zero)
            return TimedUnlockSlotError.None;

        var index = GetSlotsCollection().GetUnlockingSlotIndex(Now);
        return index < 0 ? TimedUnlockSlotError.NoTimeLeftToSkip : AdvanceUnlockTimeForSlot(index, duration, source);
    }

    /// <param name="source">One of <see cref="TimedUnlockSkipTimeSource"/>.</param>
    public virtual TimedUnlockSlotError AdvanceUnlockTimeForSlot(int slotIndex, TimeSpan duration, string source)
    {
        var now = Now;
        if (duration <= TimeSpan.Zero)
            return TimedUnlockSlotError.None;
        if (GetSlot(slotIndex) is not { } slot || !IsRunning(slot, now))
            return TimedUnlockSlotError.NoTimeLeftToSkip;

        // A skip is clock time, so it is worth more work at a higher speed. With 3600 s of work at
        // speed 2 the wait is 1800 s; skipping 600 s leaves 2400 s of work and a wait of 1200 s.
        var workLeft = slot.BaseUnlockDuration.TotalSeconds - (GetSpeed(now) * duration.TotalSeconds);
        // Work done since UnlockStartTime is not booked yet, so workLeft alone can be too high. In
        // the same example, 1000 s after the start, a skip of 900 s gives a workLeft of 1800 s,
        // but only 800 s of waiting remained, so the slot is finished.
        if (workLeft > 0.0 && duration < slot.UnlockCompleteTime - now)
        {
            slot.UnlockCompleteTime -= duration;
            slot.BaseUnlockDuration = ToDuration(workLeft);
        }
        else
        {
            slot.FinishUnlocking(now);
            SlotReadyToOpen?.Invoke(slotIndex);
        }

        OnTimerChanged(slotIndex);
        return TimedUnlockSlotError.None;
    }

    /// <summary>Books the work done so far and lets the rest run at the present speed. Call it whenever the speed may change.</summary>
    public void RecalculateUnlockTimesForAllSlots()
    {
        var now = Now;
        // Copied to an array first, because handlers called in the loop may change the slots.
        foreach (var (index, slot) in GetSlots().Index().Where(entry => IsRunning(entry.Item, now)).ToArray())
        {
            var workLeft = slot.BaseUnlockDuration.TotalSeconds - CalculateOfflineUnlockProgress(slot, now);
            if (workLeft > 0.0)
            {
                // Start and remaining work move together; otherwise the next call would count the
                // same stretch twice.
                slot.UnlockStartTime = now;
                slot.UnlockCompleteTime = now + ToDuration(workLeft / GetSpeed(now));
                slot.BaseUnlockDuration = ToDuration(workLeft);
            }
            else
            {
                slot.UnlockCompleteTime = now;
                OnUnlockCompleted(index);
            }
        }

        ScheduleNextUnlockCompletion();
    }

    private static bool IsRunning(TimedUnlockSlotData slot, DateTime now) => slot.IsUnlocking && !slot.IsReadyToOpen(now);

    private static TimeSpan ToDuration(double seconds) =>
        TimeSpan.FromMilliseconds((long)Math.Round(seconds * TimeSpan.MillisecondsPerSecond, MidpointRounding.AwayFromZero));

    /// <summary>
    /// Callers divide by the result, so it must be above zero; NaN fails the comparison as well and
    /// gives 1.
    /// </summary>
    private double GetSpeed(DateTime atTime) =>
        GetConfiguration().UnlockSpeedMultiplier.GetValue<double>(CreateContext(atTime)) is var speed and > 0.0 ? speed : 1.0;

    private TimeSpan CalculateUnlockDuration(T item, DateTime now) =>
        item.UnlockDuration > TimeSpan.Zero ? item.UnlockDuration / GetSpeed(now) : TimeSpan.Zero;

    /// <summary>Each stretch between two expiry dates counts at the speed of its beginning.</summary>
    private double CalculateOfflineUnlockProgress(TimedUnlockSlotData slot, DateTime onlineReturn)
    {
        var from = slot.UnlockStartTime;
        var work = 0.0;
        // Example: speed 2 from 10:00, an expiry at 10:30 that lowers it to 1, and a return at
        // 11:00 give 2 × 1800 + 1 × 1800 = 5400 s of work.
        foreach (var until in GetExpirationDatesBetween(from, onlineReturn).Order().Append(onlineReturn))
        {
            // Passes over repeated dates, and over a return that lies before the start because the
            // clock was set back; that counts as no work.
            if (until <= from)
                continue;

            work += GetSpeed(from) * (until - from).TotalSeconds;
            from = until;
        }

        return work;
    }

    /// <summary>
    /// Announces timers that ran out while this was not the current game, since the recalculation
    /// that follows skips ready slots. An unopened item is announced again each time the game
    /// becomes current.
    /// </summary>
    private void CheckForCompletedTimers()
    {
        for (var index = 0; index < GetSlots().Count; index++)
        {
            if (IsReadyToOpen(index) && GetSlots()[index].UnlockCompleteTime < Now)
                SlotReadyToOpen?.Invoke(index);
        }
    }

    private void OnUnlockCompleted(int slotIndex)
    {
        SlotReadyToOpen?.Invoke(slotIndex);
        OnTimerChanged(slotIndex);
    }

    private void OnTimerChanged(int slotIndex)
    {
        SlotUpdated?.Invoke(slotIndex);
        ScheduleNextUnlockCompletion();
    }

    private void ScheduleNextUnlockCompletion()
    {
        CancelCompletion();
        var now = Now;

        // From now on these are ready whatever the clock shows.
        foreach (var slot in GetSlots().Where(slot => slot.IsReadyToOpen(now)))
            slot.FinishUnlocking(slot.UnlockCompleteTime < now ? slot.UnlockCompleteTime : now);

        var (index, next) = GetSlots()
            .Index()
            .Where(entry => IsRunning(entry.Item, now))
            .OrderBy(static entry => entry.Item.UnlockCompleteTime)
            .FirstOrDefault();
        // With no running slot, FirstOrDefault gives index 0 and a null slot, so only the slot
        // tells that there is nothing to schedule.
        if (next is not null)
            completion = scheduler.Build(() => OnCompletionDue(index), next.UnlockCompleteTime);
    }

    /// <summary>The slot may have been cleared, or filled anew, since its completion was scheduled.</summary>
    private void OnCompletionDue(int slotIndex)
    {
        if (GetSlot(slotIndex) is { IsUnlocking: true })
            OnUnlockCompleted(slotIndex);
        else
            ScheduleNextUnlockCompletion();
    }

    private void CancelCompletion()
    {
        completion?.Cancel();
        completion = null;
    }
}
