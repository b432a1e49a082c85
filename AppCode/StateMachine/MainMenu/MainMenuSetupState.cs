using PDLX.Analytics;
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Opens the menu on the home page.</summary>
public sealed class MainMenuSetupState(MainMenuNavigationController navigation) : BaseState
{
    private bool hasReportedHomeScreen;

    public override void Update()
    {
        navigation.ActivatePage(MainMenuPages.Home);
        if (!hasReportedHomeScreen)
            AnalyticsStartupEvents.HomeScreenDisplayed();
        hasReportedHomeScreen = true;
        StateMachine.TransitionTo<HomePageState>();
    }
}
