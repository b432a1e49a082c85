/*
 * Registers services with two lifetimes. AppInstaller.Install calls Add for the program's
 * container, and SaveGameServices.Add calls AddPerSave for the container of each save game.
 * Nothing is started here: SaveGameServices later resolves the pre-registration reward service and
 * the notification resource provider to start and stop them, so both must stay registered per
 * save.
 */
using Engine.Injection;
using Lattix.Util.Ratings;
using PDLX.Ads;
using PDLX.Analytics;
using PDLX.Notifications;
using PDLX.PreRegistration;
using PDLX.Ratings;

namespace PDLX.Startup;

/// <summary>The game's use of the platform's services: analytics, ads, notifications, ratings and gifts.</summary>
internal static class EngagementServices
{
    public static void Add(Container container)
    {
        container.AddShared<AppAdManager>();
        container.AddShared<AppRatingsPromptDelegate>();
        container.AddForward<RatingsPromptManager.IRatingsPromptDelegate, AppRatingsPromptDelegate>();
        container.AddShared<ILocalNotificationsManager, MobileLocalNotificationsManager>();
    }

    public static void AddPerSave(Container container)
    {
        // Each request constructs a new watcher, while the shared services below exist once per
        // container.
        container.AddPerRequest<RaceEventWatcher>();
        container.AddShared<CrateNotificationScheduler>();
        container.AddShared<CrateNotificationPrompter>();
        container.AddShared<MobileLocalNotificationsResourceProvider>();
        container.AddShared<AppRatingsPromptManager>();
        container.AddShared<AppPreRegistrationRewardService>();
    }
}
