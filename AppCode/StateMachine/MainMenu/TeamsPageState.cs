/*
 * Identifies the teams page to the shared page logic, which ignores a click on the page already
 * shown; the nested state leads here.
 */
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

public sealed class TeamsPageState(MainMenuNavigationController navigation) : MainMenuBasePageState(navigation)
{
    public override MainMenuPages SelfPage => MainMenuPages.Teams;

    public sealed class ChangeToTeamsPageState(MainMenuNavigationController navigation)
        : MainMenuBaseChangeToPageState<TeamsPageState>(navigation)
    {
        public override MainMenuPages TargetPage => MainMenuPages.Teams;
    }
}
