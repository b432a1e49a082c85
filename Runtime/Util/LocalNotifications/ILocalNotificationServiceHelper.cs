namespace Lattix.Util.LocalNotifications;

/// <summary>One platform's way to schedule local notifications.</summary>
public interface ILocalNotificationServiceHelper
{
    int LocalNotificationCount { get; }

    /// <summary>Those delivered since the list was last cleared.</summary>
    IReadOnlyList<LocalNotification> ReceivedLocalNotifications { get; }

    IReadOnlyList<LocalNotification> ScheduledLocalNotifications { get; }

    /// <summary>The one that the player opened last; null when there is none.</summary>
    LocalNotification? LastRespondedNotification { get; }

    LocalNotification CreateLocalNotification();

    LocalNotification GetLocalNotification(int index);

    void InternalScheduleLocalNotification(LocalNotification notification);

    void CancelLocalNotification(LocalNotification notification);

    void CancelAllLocalNotifications();

    void ClearReceivedLocalNotifications();

    /// <summary>Stores the schedule now, if it has changed.</summary>
    void FinishSchedulingNotifications();

    /// <summary>Chooses the log that the bridge writes to; until then it writes debug lines.</summary>
    void SetIssueType(IssueType issueType);
}
