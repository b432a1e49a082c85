/*
 * Implements the helper on a plain list, so the schedule is gone when the object is. Scheduling
 * adds the notification and makes it read-only, and only cancelling removes it, since fire dates
 * are not looked at. The received list and the last opened notification change only when a caller
 * sets them or clears the list.
 */
namespace Lattix.Util.LocalNotifications;

/// <summary>Keeps the schedule in memory and never delivers anything by itself.</summary>
public sealed class LocalNotificationServiceHelperDummy : ILocalNotificationServiceHelper
{
    private readonly NotificationBridgeLog log = new();
    private readonly List<LocalNotification> scheduled = [];

    public int LocalNotificationCount => scheduled.Count;

    public IReadOnlyList<LocalNotification> ReceivedLocalNotifications { get; set; } = [];

    /// <summary>
    /// A copy, so a caller can cancel notifications while looping over it.
    /// </summary>
    public IReadOnlyList<LocalNotification> ScheduledLocalNotifications => [.. scheduled];

    public LocalNotification? LastRespondedNotification { get; set; }

    public void SetIssueType(IssueType issueType) => log.IssueType = issueType;

    public LocalNotification CreateLocalNotification() => new();

    /// <summary>
    /// Indexes the scheduled list, in step with LocalNotificationCount, and throws when the index
    /// is out of range.
    /// </summary>
    public LocalNotification GetLocalNotification(int index) => scheduled[index];

    public void InternalScheduleLocalNotification(LocalNotification notification)
    {
        log.Write($"Scheduling dummy platform notification: {notification.Title}");
        scheduled.Add(notification);
        notification.MakeReadOnly();
    }

    public void CancelLocalNotification(LocalNotification notification)
    {
        log.Write($"Cancelling dummy platform notification: {notification.Title}");
        // Finds the very object that was scheduled, so a Clone removes nothing; an unknown
        // notification is ignored.
        scheduled.Remove(notification);
    }

    public void CancelAllLocalNotifications()
    {
        log.Write("Cancelling all dummy platform notifications");
        scheduled.Clear();
    }

    public void ClearReceivedLocalNotifications()
    {
        log.Write("Clearing received dummy platform notifications");
        ReceivedLocalNotifications = [];
    }

    public void FinishSchedulingNotifications() { }
}
