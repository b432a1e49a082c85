namespace PDLX.Notifications;

/// <summary>Connects a save game's crate scheduler to the app's notification manager while that save game is current.</summary>
public sealed class MobileLocalNotificationsResourceProvider(ILocalNotificationsManager notifications, CrateNotificationScheduler scheduler)
{
    public void BecomeCurrentGame() => notifications.RegisterCrateNotificationScheduler(scheduler);

    public void ResignCurrentGame() => notifications.UnregisterCrateNotificationScheduler(scheduler);
}
