/*
 * Handles a launch notification on entry, then opens the home page on the first update.
 */
using PDLX.Analytics;
using PDLX.Menu.Navigation;
using PDLX.Notifications;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Opens the menu on the home page.</summary>
public sealed class MainMenuSetupState(MainMenuNavigationController navigation, ILocalNotificationsManager notifications) : BaseState
{
    /// <summary>
    /// Kept across entries, so coming back to the menu does not report the home screen again.
    /// </summary>
    private bool hasReportedHomeScreen;

    public override void Enter()
    {
        base.Enter();
        notifications.HandleLaunchNotification();
    }

    public override void Update()
    {
        // Activated here because this path bypasses ChangeToHomePageState, which otherwise does
        // it.
        navigation.ActivatePage(MainMenuPages.Home);
        if (!hasReportedHomeScreen)
            AnalyticsStartupEvents.HomeScreenDisplayed();
        hasReportedHomeScreen = true;
        StateMachine.TransitionTo<HomePageState>();
    }
}
