/*
 * Rebuilds the list of scheduled notifications when the screen is pushed or shown, with a button
 * under each that schedules a near-term copy.
 */
using Engine.Injection;
using Lattix.Util.LocalNotifications;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Lists the scheduled notifications, and lets a copy of one fire soon.</summary>
public sealed class DesignConsoleLocalNotificationsScreen : DesignConsoleScreen
{
    private const int DuplicateDelaySeconds = 30;

    [InjectedProperty]
    private LocalNotificationService LocalNotificationService { get; set; } = null!;

    public override void OnPush() => AddControls();

    public override void OnShow() => AddControls();

    private void AddControls()
    {
        // Both hooks add the same controls, so the old ones must go first or the entries would
        // appear twice.
        RemoveAllControls();
        AddText("<b>Scheduled Notifications</b>");
        foreach (var notification in LocalNotificationService.ScheduledLocalNotifications)
        {
            AddText(notification.ToString());
            AddButton($"Show duplicate in {DuplicateDelaySeconds} seconds", () => ScheduleDuplicate(notification));
        }
    }

    private void ScheduleDuplicate(LocalNotification notification)
    {
        // The date is changed on a clone, which leaves the scheduled notification's own date
        // alone.
        var copy = notification.Clone();
        // At 12:00:00 UTC in a UTC+2 zone this gives 14:00:30 local time.
        copy.FireDate = World.Time.GetUtcNow().AddSeconds(DuplicateDelaySeconds).LocalDateTime;
        LocalNotificationService.ScheduleLocalNotification(copy, autoCancel: true);
    }
}
