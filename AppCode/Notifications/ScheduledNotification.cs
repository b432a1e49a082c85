namespace PDLX.Notifications;

/// <param name="Delay">From the moment of scheduling.</param>
public readonly record struct ScheduledNotification(string Id, string Title, string? Body, TimeSpan Delay)
{
    public ScheduledNotification(NotificationContentEntry entry, TimeSpan delay)
        : this(entry.Id, entry.Title, entry.Body, delay) { }
}
