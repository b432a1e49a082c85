/*
 * Turns a snapshot of the crates into a list of texts with delays counted from the snapshot's
 * time. Most kinds contribute one random variant, while a forgotten crate gets a reminder for each
 * configured entry. What would already be due is removed at the end, so the steps before needn't
 * check for it.
 */
using Lattix.Util.Collections;

namespace PDLX.Notifications;

/// <summary>Plans the notifications about crates: ready, forgotten, free in the shop, and waiting to be unlocked.</summary>
public static class CrateNotificationScheduleBuilder
{
    private const string CrateNamePlaceholder = "{crateName}";
    private const string DefaultCrateName = "crate";

    public static List<ScheduledNotification> Build(CrateNotificationState state, NotificationContentConfiguration content, Random rng)
    {
        var schedule = new List<ScheduledNotification>();
        AddVariant(content.CrateReadyNotifications, state.UnlockingCompleteTime);
        if (state.ForgottenCrateReadyTime is { } readyTime)
            schedule.AddRange(content.ForgottenCrateNotifications.Present().Select(entry => Reminder(entry, readyTime, state)));
        AddVariant(content.FreeCrateNotifications, state.FreeCrateNextAvailable);
        // Only when crates are waiting and none is unlocking or ready; the delay runs from now, so
        // each new plan starts it afresh.
        if (state is { HasSlottedCrate: true, HasActivelyUnlockingCrate: false, HasReadyCrate: false })
            AddVariant(content.NoCrateBeingOpenedNotifications, state.Now.AddHours(content.NoCrateBeingOpenedDelayHours));

        // A delay of exactly zero goes, too.
        schedule.RemoveAll(static notification => notification.Delay <= TimeSpan.Zero);
        return schedule;

        // Adds nothing if there is no time or no variant to pick.
        void AddVariant(List<NotificationContentEntry>? variants, DateTime? fireTime)
        {
            if (fireTime is { } time && variants.RandomElement(rng) is { } variant)
                schedule.Add(new ScheduledNotification(variant, time - state.Now));
        }
    }

    private static ScheduledNotification Reminder(ForgottenCrateNotificationEntry entry, DateTime readyTime, CrateNotificationState state)
    {
        var name = string.IsNullOrEmpty(state.ForgottenCrateName) ? DefaultCrateName : state.ForgottenCrateName;
        // Ready at 10:00, with 24 hours' delay and now 12:00, gives 22 hours; with 1 hour's delay
        // it gives -1, which Build drops.
        var delay = readyTime.AddHours(entry.DelayHoursAfterReady) - state.Now;
        return new ScheduledNotification(
            entry.Id,
            entry.Title,
            entry.Body?.Replace(CrateNamePlaceholder, name, StringComparison.Ordinal),
            delay
        );
    }
}
