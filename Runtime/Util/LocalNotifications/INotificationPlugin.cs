namespace Lattix.Util.LocalNotifications;

/// <summary>The system's side of local notifications. Notifications pass as the JSON of <see cref="AndroidLocalNotification"/>.</summary>
public interface INotificationPlugin
{
    void ScheduleNotification(string notificationJson);

    void Cancel(string notificationJson);

    void CancelAll();

    /// <returns>A JSON array.</returns>
    string? GetPendingNotifications();

    /// <returns>A JSON array.</returns>
    string? GetDeliveredNotifications();

    /// <summary>The notification that the player has opened, once; otherwise null.</summary>
    string? PopDeliveredNotification();

    void ClearDeliveredNotifications();

    void SavePendingNotifications();
}
