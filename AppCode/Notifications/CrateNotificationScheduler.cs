/*
 * Connects crate slots and shop deliveries to the notifications manager, which is told to schedule
 * anew at each change. BuildState supplies the snapshot that such a plan needs. It reads the clock
 * once, so that all its times and ready flags refer to the same moment.
 */
using Lattix.Util.Time;
using PDLX.Crates.Slots;
using PDLX.Menu.Shop;

namespace PDLX.Notifications;

/// <summary>Has the crate notifications rescheduled whenever a crate slot or the shop's free crate changes.</summary>
public sealed class CrateNotificationScheduler
{
    private readonly CrateSlotModel slotModel;
    private readonly SaveData.GameData gameData;
    private readonly ITimeSource timeSource;

    public CrateNotificationScheduler(
        CrateSlotModel slotModel,
        ShopCheckout shop,
        SaveData.GameData gameData,
        ITimeSource timeSource,
        ILocalNotificationsManager notifications
    )
    {
        this.slotModel = slotModel;
        this.gameData = gameData;
        this.timeSource = timeSource;
        slotModel.SlotUpdated += _ => notifications.ScheduleCrateNotifications();
        slotModel.SlotReadyToOpen += _ => notifications.ScheduleCrateNotifications();
        shop.Delivered += notifications.ScheduleCrateNotifications;
    }

    public CrateNotificationState BuildState()
    {
        var now = timeSource.Now;
        var slots = slotModel.GetSlots();
        // The index is taken before filtering, because GetItemInSlot needs the real slot number:
        // if only slot 2 is unlocking, it must stay 2 and not become 0.
        var started = slots
            .Select((slot, index) => (Slot: slot, Index: index))
            .Where(static crate => crate.Slot.IsUnlocking)
            .Select(crate => new StartedCrate(
                crate.Slot.UnlockCompleteTime,
                crate.Slot.IsReadyToOpen(now),
                slotModel.GetItemInSlot(crate.Index)?.Name
            ))
            .ToList();
        // A ready crate goes before one still unlocking, and slot order decides among equals. So
        // the choice is ready exactly when any started crate is.
        var forgotten = started.Find(static crate => crate.IsReady) ?? started.FirstOrDefault();

        // The cast to a nullable date makes Min return null instead of throwing when no crate is
        // still unlocking. A null wait for the free crate likewise makes the sum null.
        return new CrateNotificationState(now)
        {
            HasSlottedCrate = slots.Any(static slot => !slot.IsEmpty),
            HasReadyCrate = forgotten is { IsReady: true },
            UnlockingCompleteTime = started.Where(static crate => !crate.IsReady).Min(static crate => (DateTime?)crate.CompleteTime),
            ForgottenCrateReadyTime = forgotten?.CompleteTime,
            ForgottenCrateName = forgotten?.Name,
            FreeCrateNextAvailable = now + TimeUntilFreeCrate(now),
        };
    }

    /// <summary>
    /// Both times are converted to UTC before subtracting, so different kinds of date don't distort
    /// the wait. Offers without a next time or already available drop out: of -1, 3 and 5 hours, 3
    /// remains. With none left the result is null.
    /// </summary>
    private TimeSpan? TimeUntilFreeCrate(DateTime now) =>
        gameData
            .Shop.Items.Where(static entry => entry.Kind == ShopItemSaveKind.FreeCrate)
            .Select(entry =>
                ShopFreeCrateOffer.TryGetNextAvailable(entry, out var next)
                    ? next.ToUniversalTime() - now.ToUniversalTime()
                    : (TimeSpan?)null
            )
            .Where(static wait => wait > TimeSpan.Zero)
            .Min();

    private sealed record StartedCrate(DateTime CompleteTime, bool IsReady, string? Name);
}
