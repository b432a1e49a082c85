using Lattix.Analytics;
using Lattix.GameData;
using Lattix.PushNotifications;
using Lattix.Util.Device;
using Lattix.Util.Time;
using static Lattix.Util.LocalNotifications.LocalNotificationService;

namespace Lattix.Util.LocalNotifications;

/// <summary>
/// The base of a game's notification manager. It switches notifications on and off together with pushes, and reports the
/// received and opened ones to analytics.
/// </summary>
public abstract class MobileLocalNotifications(
    Skarnel skarnel,
    GameplayConfigurationConstantsManager constantsManager,
    LocalNotificationService service,
    PushManager pushManager
)
{
    private static readonly TimeSpan DeviceTimeMargin = TimeSpan.FromSeconds(5);

    private bool isLaunchNotificationHandled;
    private LocalNotification? lastHandledNotification;

    protected LocalNotificationService Service => service;

    protected PushManager PushManager => pushManager;

    private static DateTime DeviceNow => World.Time.GetUtcNow().UtcDateTime;

    /// <summary>Cancels what earlier runs have scheduled.</summary>
    public virtual void Initialize()
    {
        try
        {
            CancelStandardNotifications();
            ScheduleStartupNotifications();
        }
        catch (Exception failure)
        {
            Log.E("Exception while rescheduling notifications on startup");
            Log.Ex(failure, logToCrashReport: true);
        }

        skarnel.OnResume += OnAppResume;
    }

    public void ScheduleStartupNotifications()
    {
        if (pushManager.PushesEnabled)
            ScheduleStartupNotificationsInternal();
    }

    public void EnableNotifications(Action<bool>? onComplete)
    {
        // Cancel first: switching pushes on may complete at once and schedule anew.
        CancelStandardNotifications();
        pushManager.PushesEnabled = true;
        ScheduleStartupNotifications();
        onComplete?.Invoke(true);
    }

    public void DisableNotifications()
    {
        pushManager.PushesEnabled = false;
        CancelStandardNotifications();
    }

    public void CancelStandardNotifications() => service.CancelAllLocalNotifications();

    /// <summary>Only the first call does anything.</summary>
    /// <returns>True when the game was launched from a notification that it acts on.</returns>
    public bool HandleLaunchNotification()
    {
        if (isLaunchNotificationHandled)
        {
            LogNotifications("Skipping handling launch notifications. Already handled");
            return false;
        }

        LogNotifications("Handling launch notification.");
        isLaunchNotificationHandled = true;
        try
        {
            ReportReceivedNotifications("launch");
            return TakeOpenedNotification() is { } opened && HandleLaunchNotificationInternal(opened);
        }
        catch (Exception failure)
        {
            Log.E("Exception when handling launch notification");
            Log.Ex(failure, logToCrashReport: true);
            return false;
        }
    }

    /// <param name="fireDate">By the device's clock.</param>
    public LocalNotification ScheduleNotification(
        string? title,
        string? body,
        DateTime fireDate,
        string id,
        int badgeNumber,
        bool autoCancel
    )
    {
        var notification = service.CreateLocalNotification();
        notification.Title = title;
        notification.Body = body;
        notification.FireDate = fireDate;
        notification.ID = id;
        notification.BadgeNumber = badgeNumber;
        service.ScheduleLocalNotification(notification, autoCancel);
        return notification;
    }

    public LocalNotification ScheduleNotification(string? title, string? body, TimeSpan delay, string id, bool autoCancel = false) =>
        ScheduleNotification(title, body, DeviceNow + delay, id, GetBadgeNumber(), autoCancel);

    public void ScheduleNotification(LocalNotification notification, bool autoCancel) =>
        service.ScheduleLocalNotification(notification, autoCancel);

    /// <summary>Converts a time of the game clock to the device's clock, a few seconds late so that it has surely passed.</summary>
    public DateTime ToRelativeDeviceTime(DateTime gameTime)
    {
        if (gameTime == default)
        {
            Log.E("Cannot convert an empty date to device time");
            return gameTime;
        }

        var offset =
            constantsManager.Constants.UseLocalTime ? TimeSpan.FromSeconds(-constantsManager.Constants.LocalTimeSecondsOffset)
            : TimeUtil.HasServerTime ? DeviceNow - TimeUtil.BestGuessCurrentDateTime.ToUniversalTime()
            : TimeSpan.Zero;
        return gameTime.ToLocalTime() + offset + DeviceTimeMargin;
    }

    /// <returns>True when the game acts on the notification.</returns>
    protected abstract bool HandleLaunchNotificationInternal(LocalNotification launchNotification);

    protected abstract void ScheduleStartupNotificationsInternal();

    /// <summary>Tells the player that the system does not allow notifications.</summary>
    protected abstract void PermissionRequestFailed(string settingsUrl);

    protected abstract int GetBadgeNumber();

    private void OnAppResume()
    {
        ReportReceivedNotifications("resume");
        TakeOpenedNotification();
    }

    private void ReportReceivedNotifications(string occasion)
    {
        LogNotifications($"Logging received {service.ReceivedLocalNotifications.Count} notifications on {occasion} since last check.");
        foreach (var notification in service.ReceivedLocalNotifications)
            AnalyticsEventsNotifications.LocalNotificationReceived(notification);
        service.ClearReceivedLocalNotifications();
    }

    /// <summary>Reports the notification that the player has opened, and returns it; null when it was reported before.</summary>
    private LocalNotification? TakeOpenedNotification()
    {
        if (service.LastRespondedNotification is not { } opened)
        {
            LogNotifications("No notification to handle");
            return null;
        }

        if (opened.ID.Length == 0)
        {
            LogNotifications($"Skipping notification that does not come from MobileLocalNotifications: {opened.Title ?? "[No Title]"}");
            return null;
        }

        if (opened == lastHandledNotification)
        {
            LogNotifications($"Skipping already-processed recent last-handled notification: {opened.ID}; {opened.Title}");
            return null;
        }

        LogNotifications($"Updating last handled notification: {opened.ID}; {opened.Title}");
        lastHandledNotification = opened;
        AnalyticsEventsNotifications.LocalNotificationOpened(opened);
        return opened;
    }
}
