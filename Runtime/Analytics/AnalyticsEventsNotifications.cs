/*
 * Logs a local notification's title and sends the back end an event with its title and body.
 * Receipt and opening differ only in the event name, and the body does not go to the log.
 */
using Lattix.Util.LocalNotifications;

namespace Lattix.Analytics;

/// <summary>Analytics events for local notifications.</summary>
public static class AnalyticsEventsNotifications
{
    public static void LocalNotificationReceived(LocalNotification notification)
    {
        Log.D($"notification received: {notification.Title}");
        BackendEvents.Send("Local Notification Received", new() { ["title"] = notification.Title, ["body"] = notification.Body });
    }

    public static void LocalNotificationOpened(LocalNotification notification)
    {
        Log.D($"notification opened: {notification.Title}");
        BackendEvents.Send("Local Notification Opened", new() { ["title"] = notification.Title, ["body"] = notification.Body });
    }
}
