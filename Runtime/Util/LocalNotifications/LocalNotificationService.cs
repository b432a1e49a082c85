/*
 * Passes scheduling, cancelling and listing on to the injected helper, and adds a running number,
 * logging and the foreground check. ScheduleLocalNotification numbers the notification, hands it
 * to the helper, which makes it read-only, and with autoCancel set goes on to
 * CancelIfInForeground. That method withdraws the notification at once, plans a single later
 * check, or leaves it alone, depending on how far off the fire date is.
 */
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.Util.LocalNotifications;

/// <summary>Schedules local notifications, and withdraws those that would fire while the game is open.</summary>
public sealed class LocalNotificationService
{
    public static readonly IssueType IssueTypeNotifications = new("notifications", IssueType.DefaultMaxBytes, logToCrashReport: false);

    /// <summary>How long before its time a notification is withdrawn.</summary>
    private static readonly TimeSpan CancelTime = TimeSpan.FromSeconds(10);

    /// <summary>
    /// The limit applies to the wait until the check, which ends CancelTime before the fire date,
    /// so a notification up to 7 days and 10 seconds ahead still gets its check.
    /// </summary>
    private static readonly TimeSpan MaxScheduledCancellationTime = TimeSpan.FromDays(7);

    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly ILocalNotificationServiceHelper helper;
    private readonly IThreadingUtil threadingUtil;
    private int nextNumber;

    public LocalNotificationService(
        GameplayConfigurationConstantsManager constantsManager,
        ILocalNotificationServiceHelper helper,
        IThreadingUtil threadingUtil
    )
    {
        this.constantsManager = constantsManager;
        this.helper = helper;
        this.threadingUtil = threadingUtil;
        // The helper is built before this constructor runs, so anything it logged while being
        // built went to the debug log and not to this category.
        helper.SetIssueType(IssueTypeNotifications);
        IssueManager.Instance.TrackIssue(IssueTypeNotifications);
    }

    /// <summary>
    /// Counts the list that GetLocalNotification indexes, and the helper decides which one that is:
    /// the Android bridge uses the received notifications, the dummy the scheduled ones.
    /// </summary>
    public int LocalNotificationCount => helper.LocalNotificationCount;

    public IReadOnlyList<LocalNotification> ScheduledLocalNotifications => helper.ScheduledLocalNotifications;

    public IReadOnlyList<LocalNotification> ReceivedLocalNotifications => helper.ReceivedLocalNotifications;

    public LocalNotification? LastRespondedNotification => helper.LastRespondedNotification;

    /// <summary>Registers this service with the platform's bridge.</summary>
    public static void Install(Container container)
    {
        container.AddShared<LocalNotificationService>();
        container.AddShared<ILocalNotificationServiceHelper, LocalNotificationServiceHelperAndroid>();
        // The interface is forwarded to this registration so that both lead to one plugin. Two
        // instances would each hold their own list and overwrite the same file when saving.
        container.AddShared<FileNotificationPlugin>();
        container.AddForward<INotificationPlugin, FileNotificationPlugin>();
    }

    public LocalNotification CreateLocalNotification() => helper.CreateLocalNotification();

    public LocalNotification GetLocalNotification(int index) => helper.GetLocalNotification(index);

    /// <param name="autoCancel">Withdraws the notification if the game is still open shortly before its time.</param>
    /// <exception cref="InvalidOperationException">The notification has been scheduled before.</exception>
    public void ScheduleLocalNotification(LocalNotification notification, bool autoCancel)
    {
        LogNotifications($"Scheduling notification: {notification.Title}");
        // Must come before the helper call, which makes the notification read-only. It is also
        // what throws when a notification is scheduled a second time, before the helper sees it.
        // The number goes into UserInfo and so tells apart notifications that share an ID.
        notification.SetUserInfo("IDNumber", $"{nextNumber++}");
        helper.InternalScheduleLocalNotification(notification);
        if (constantsManager.Constants.LogLocalNotifications)
            LogNotifications($"Scheduled {notification}");
        if (autoCancel)
            CancelIfInForeground(notification);
    }

    public void CancelLocalNotification(LocalNotification notification) => helper.CancelLocalNotification(notification);

    public void CancelAllLocalNotifications() => helper.CancelAllLocalNotifications();

    public void FinishSchedulingNotifications() => helper.FinishSchedulingNotifications();

    public void ClearReceivedLocalNotifications()
    {
        LogNotifications("Clearing received local notifications");
        helper.ClearReceivedLocalNotifications();
    }

    internal static void LogNotifications(string message) => IssueManager.LogIssue(IssueTypeNotifications, message);

    /// <summary>
    /// The wait is the time to the fire date less CancelTime. With a fire date 60 seconds ahead the
    /// check runs after 50 seconds; with 8 seconds the wait is -2, so the notification is withdrawn
    /// at once, whether or not the game has focus. Beyond the limit there is no check and the
    /// notification stays scheduled.
    /// </summary>
    private void CancelIfInForeground(LocalNotification notification)
    {
        var id = notification.ID;
        LogNotifications($"Scheduling app foreground detection for notification: {id}");

        // Fire dates are device time, so the game clock, which can differ from it, must not be used here.
        var lead = notification.FireDate.ToUniversalTime() - World.Time.GetUtcNow().UtcDateTime - CancelTime;
        if (lead <= TimeSpan.Zero)
        {
            Withdraw("its cancel check time is in the past");
        }
        else if (lead > MaxScheduledCancellationTime)
        {
            LogNotifications(
                $"Not scheduling notification cancel check for '{id}' because its cancel check time {lead} exceeds the limit of {MaxScheduledCancellationTime}"
            );
        }
        else
        {
            LogNotifications($"Will check notification '{id}' for cancellation in {lead} seconds");
            threadingUtil.RunOnEngineMainThread(
                () =>
                {
                    // Focus is read when the callback runs, not when it is planned. If the game is
                    // in the background at that moment, the notification stays, and no second
                    // check follows.
                    if (World.Current.HasFocus)
                        Withdraw("the app is already open");
                },
                (float)lead.TotalSeconds
            );
        }

        void Withdraw(string reason)
        {
            LogNotifications($"Cancelling notification '{id}' because {reason}");
            helper.CancelLocalNotification(notification);
        }
    }
}
