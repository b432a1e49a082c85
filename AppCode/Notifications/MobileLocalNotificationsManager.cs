using Lattix.Analytics;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.PushNotifications;
using Lattix.Util.Device;
using Lattix.Util.LocalNotifications;
using PDLX.GameData;

namespace PDLX.Notifications;

/// <summary>Schedules the game's two families of notifications, general and crate, and tells them apart by the prefixes of their IDs.</summary>
public sealed class MobileLocalNotificationsManager(
    Skarnel skarnel,
    GameplayConfigurationConstantsManager constantsManager,
    LocalNotificationService service,
    PushManager pushManager,
    AppConfiguration configuration,
    MessageQueueManager messages,
    FileNotificationPlugin plugin
) : MobileLocalNotifications(skarnel, constantsManager, service, pushManager), ILocalNotificationsManager
{
    public const string CrateReadyIdPrefix = "crate_ready";
    public const string CrateForgottenIdPrefix = "crate_forgotten";
    public const string FreeCrateIdPrefix = "free_crate";
    public const string NoCrateIdPrefix = "no_crate";
    public const string Day1IdPrefix = "d1_";
    public const string ReturnIdPrefix = "return_";
    public const string QuoteIdPrefix = "quote_";

    private static readonly string[] CrateNotificationIdPrefixes =
    [
        CrateForgottenIdPrefix,
        CrateReadyIdPrefix,
        FreeCrateIdPrefix,
        NoCrateIdPrefix,
    ];
    private static readonly string[] GeneralNotificationIdPrefixes = [Day1IdPrefix, ReturnIdPrefix, QuoteIdPrefix];

    private CrateNotificationScheduler? crateScheduler;
    private bool isOpenFirstReadyCrateRequested;
    private bool hasScheduledForLaunch;

    private NotificationContentConfiguration Content => configuration.NotificationContent;

    public override void Initialize()
    {
        base.Initialize();
        PushManager.PermissionRequestComplete += OnPermissionRequestComplete;
        plugin.PickAfterSleep = PickAfterSleep;
    }

    public bool ConsumeOpenFirstReadyCrateRequest()
    {
        var wasRequested = isOpenFirstReadyCrateRequested;
        isOpenFirstReadyCrateRequested = false;
        return wasRequested;
    }

    public void ScheduleLaunchNotifications()
    {
        hasScheduledForLaunch = true;
        Replace(
            GeneralNotificationIdPrefixes,
            () => GeneralNotificationScheduleBuilder.Build(LattixAnalyticsEvents.GetSessionCount(), Content, SeededRandom.Shared)
        );
        ScheduleCrateNotifications();
    }

    public void ScheduleCrateNotifications()
    {
        if (crateScheduler is { } scheduler)
            Replace(
                CrateNotificationIdPrefixes,
                () => CrateNotificationScheduleBuilder.Build(scheduler.BuildState(), Content, SeededRandom.Shared)
            );
    }

    public void RegisterCrateNotificationScheduler(CrateNotificationScheduler scheduler) => crateScheduler = scheduler;

    public void UnregisterCrateNotificationScheduler(CrateNotificationScheduler scheduler)
    {
        if (crateScheduler == scheduler)
            crateScheduler = null;
    }

    protected override bool HandleLaunchNotificationInternal(LocalNotification launchNotification) =>
        isOpenFirstReadyCrateRequested = HasPrefix(launchNotification, CrateReadyIdPrefix, CrateForgottenIdPrefix);

    /// <summary>The game schedules from its home page instead.</summary>
    protected override void ScheduleStartupNotificationsInternal() { }

    protected override void PermissionRequestFailed(string settingsUrl)
    {
        const string text = "Enable notifications in settings to be notified when crates are ready.";
        messages.GameMessages.QueueMessage(
            text,
            "Notifications Disabled",
            yes: "Go",
            no: "Later",
            callback: answer =>
            {
                if (answer.Result == DialogResult.Yes)
                    ApplicationUtils.OpenURL(settingsUrl);
            }
        );
    }

    protected override int GetBadgeNumber() => 0;

    private static bool HasPrefix(LocalNotification notification, params string[] prefixes) =>
        prefixes.Any(prefix => notification.ID.StartsWith(prefix, StringComparison.Ordinal));

    /// <summary>One about the crates in the slots and one about the free crate. The others call back a player who has just come back.</summary>
    private static IEnumerable<LocalNotification> PickAfterSleep(IEnumerable<LocalNotification> missed) =>
        missed
            .Where(static notification => HasPrefix(notification, CrateNotificationIdPrefixes))
            .DistinctBy(static notification => HasPrefix(notification, FreeCrateIdPrefix));

    /// <summary>Switching on can finish after the home page or the settings have tried to schedule.</summary>
    private void OnPermissionRequestComplete(bool isAllowed)
    {
        if (isAllowed && hasScheduledForLaunch)
            ScheduleLaunchNotifications();
    }

    private void Replace(string[] familyPrefixes, Func<IEnumerable<ScheduledNotification>> build)
    {
        foreach (var notification in Service.ScheduledLocalNotifications.Where(notification => HasPrefix(notification, familyPrefixes)))
            Service.CancelLocalNotification(notification);

        if (!PushManager.PushesEnabled)
            return;

        foreach (var entry in build())
            ScheduleNotification(entry.Title, entry.Body, entry.Delay, entry.Id, autoCancel: true);
    }
}
