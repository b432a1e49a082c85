namespace PDLX.Notifications;

/// <summary>Keeps the game's local notifications in step with the player's progress.</summary>
public interface ILocalNotificationsManager
{
    void Initialize();

    /// <returns>True when the game was launched from a notification about a crate that is ready.</returns>
    bool HandleLaunchNotification();

    void EnableNotifications(Action<bool>? onComplete);

    void DisableNotifications();

    /// <summary>True once after a launch from a notification about a crate that is ready.</summary>
    bool ConsumeOpenFirstReadyCrateRequest();

    /// <summary>Replaces the general notifications and the crate notifications.</summary>
    void ScheduleLaunchNotifications();

    /// <summary>Replaces the crate notifications; does nothing while no save game is current.</summary>
    void ScheduleCrateNotifications();

    void RegisterCrateNotificationScheduler(CrateNotificationScheduler scheduler);

    /// <summary>Ignores a scheduler that is not the registered one.</summary>
    void UnregisterCrateNotificationScheduler(CrateNotificationScheduler scheduler);
}
