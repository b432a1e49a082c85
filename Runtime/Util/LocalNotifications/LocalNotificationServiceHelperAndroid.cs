/*
 * Translates between notification objects and the JSON that the plugin takes and returns.
 * Scheduling, cancelling and clearing go to the plugin at once, then SaveSoon sets isSavePending
 * and starts a timer, and SaveNow writes only while that flag is set. The timer, a pause of the
 * game and FinishSchedulingNotifications all end in SaveNow, so whichever comes first does the
 * write. Received and opened notifications are fetched on construction and on each resume, and
 * kept until replaced or, for the received list, cleared.
 */
using Engine.Json;
using Lattix.Util.Device;

namespace Lattix.Util.LocalNotifications;

/// <summary>The bridge to the <see cref="INotificationPlugin"/>. It saves a burst of changes to the schedule in one go.</summary>
public sealed class LocalNotificationServiceHelperAndroid : ILocalNotificationServiceHelper
{
    private const float SaveDelaySeconds = 0.5f;

    /// <summary>After the handlers that may still change the schedule.</summary>
    private const int SaveOnPausePriority = 100;

    private readonly NotificationBridgeLog log = new();
    private readonly INotificationPlugin plugin;
    private readonly IThreadingUtil threadingUtil;
    private bool isSavePending;

    public LocalNotificationServiceHelperAndroid(INotificationPlugin plugin, IThreadingUtil threadingUtil, Skarnel skarnel)
    {
        this.plugin = plugin;
        this.threadingUtil = threadingUtil;
        // Subscribed here, before MobileLocalNotifications.Initialize adds its own resume handler,
        // which reads the list that this one refreshes.
        skarnel.OnResume += CheckForReceivedNotifications;
        skarnel.RunOnPause(SaveNow, SaveOnPausePriority);
        CheckForReceivedNotifications();
    }

    /// <summary>True once the game has cleared the received list; the plugin then keeps delivered notifications for it.</summary>
    public bool ConsumesDeliveredNotifications { get; private set; }

    public int LocalNotificationCount => ReceivedLocalNotifications.Count;

    public IReadOnlyList<LocalNotification> ReceivedLocalNotifications { get; private set; } = [];

    /// <summary>
    /// Each read parses the plugin's answer anew, so the objects are not the instances that were
    /// scheduled. They can still be cancelled, because Cancel passes JSON and not a reference.
    /// </summary>
    public IReadOnlyList<LocalNotification> ScheduledLocalNotifications => ParseList(plugin.GetPendingNotifications());

    public LocalNotification? LastRespondedNotification { get; private set; }

    public void SetIssueType(IssueType issueType) => log.IssueType = issueType;

    public LocalNotification CreateLocalNotification() => new AndroidLocalNotification();

    public LocalNotification GetLocalNotification(int index) => ReceivedLocalNotifications[index];

    public void InternalScheduleLocalNotification(LocalNotification notification)
    {
        log.Write($"Scheduling Android notification: {notification.ID}");
        // The cast throws for a plain LocalNotification, so callers must use
        // CreateLocalNotification or an object from this bridge's lists. SaveAsDelivered is set
        // before ToJSON writes the object out. The lock comes last: the plugin has only the text,
        // so later edits would not reach it, and if the plugin throws, the notification stays
        // writable.
        var native = (AndroidLocalNotification)notification;
        native.SaveAsDelivered = ConsumesDeliveredNotifications;
        plugin.ScheduleNotification(native.ToJSON());
        native.MakeReadOnly();
        SaveSoon();
    }

    public void CancelLocalNotification(LocalNotification notification)
    {
        log.Write($"Cancelling Android notification: {notification.ID}");
        // FileNotificationPlugin matches on the extras alone, so the icon can be left out.
        plugin.Cancel(((AndroidLocalNotification)notification).ToJSON(includeIcon: false));
        SaveSoon();
    }

    public void CancelAllLocalNotifications()
    {
        log.Write("Cancelling all Android notifications");
        plugin.CancelAll();
        SaveSoon();
    }

    public void ClearReceivedLocalNotifications()
    {
        log.Write("Clearing all received Android notifications");
        // Nothing resets this, and it affects only notifications scheduled from here on; those
        // already handed over keep their earlier value.
        ConsumesDeliveredNotifications = true;
        plugin.ClearDeliveredNotifications();
        ReceivedLocalNotifications = [];
        SaveSoon();
    }

    public void FinishSchedulingNotifications()
    {
        log.Write(isSavePending ? "Force saving pending notifications immediately" : "No notification schedule changes made. Not saving.");
        SaveNow();
    }

    private List<LocalNotification> ParseList(string? json)
    {
        if (JsonText.TryParseList(json) is { } list)
            return [.. list.OfType<JsonMap>().Select(static map => new AndroidLocalNotification(map, readOnly: true))];

        log.Write($"Unable to parse the notification list: {json}");
        return [];
    }

    private void CheckForReceivedNotifications()
    {
        ReceivedLocalNotifications = ParseList(plugin.GetDeliveredNotifications());
        // The plugin gives out an opened notification once. When there is none, the earlier
        // LastRespondedNotification object stays, and MobileLocalNotifications knows by its
        // reference that it has been handled.
        if (plugin.PopDeliveredNotification() is not { } json)
            return;

        if (JsonText.TryParseMap(json) is { } opened)
            LastRespondedNotification = new AndroidLocalNotification(opened, readOnly: true);
        else
            log.Write($"Unable to parse received local notification: {json}");
    }

    /// <summary>
    /// Changes made while a save is pending share its timer. After a change at 0 s, a forced save
    /// at 0.2 s and a change at 0.3 s, the first timer saves at 0.5 s and the one due at 0.8 s
    /// finds nothing to do.
    /// </summary>
    private void SaveSoon()
    {
        if (isSavePending)
            return;

        isSavePending = true;
        log.Write($"Saving pending notifications in {SaveDelaySeconds} seconds");
        threadingUtil.RunLater(SaveNow, SaveDelaySeconds);
    }

    private void SaveNow()
    {
        if (!isSavePending)
            return;

        log.Write("Saving pending notifications now");
        plugin.SavePendingNotifications();
        isSavePending = false;
    }
}
