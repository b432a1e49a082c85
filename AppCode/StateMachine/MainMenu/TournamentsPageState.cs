/*
 * Supplies the page value for tournaments, while the base class handles navigation; the nested
 * state activates the page once its animation has finished.
 */
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

public sealed class TournamentsPageState(MainMenuNavigationController navigation) : MainMenuBasePageState(navigation)
{
    public override MainMenuPages SelfPage => MainMenuPages.Tournaments;

    public sealed class ChangeToTournamentsPageState(MainMenuNavigationController navigation)
        : MainMenuBaseChangeToPageState<TournamentsPageState>(navigation)
    {
        public override MainMenuPages TargetPage => MainMenuPages.Tournaments;
    }
}
