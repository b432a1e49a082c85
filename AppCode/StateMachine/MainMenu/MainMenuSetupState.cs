using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Opens the menu on the home page.</summary>
public sealed class MainMenuSetupState(MainMenuNavigationController navigation) : BaseState
{
    public override void Update()
    {
        navigation.ActivatePage(MainMenuPages.Home);
        StateMachine.TransitionTo<HomePageState>();
    }
}
