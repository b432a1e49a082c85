/*
 * Gives the store its place in the menu: clicks and back come from MainMenuBasePageState, and the
 * nested state animates the way in.
 */
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

public sealed class StorePageState(MainMenuNavigationController navigation) : MainMenuBasePageState(navigation)
{
    public override MainMenuPages SelfPage => MainMenuPages.Store;

    public sealed class ChangeToStorePageState(MainMenuNavigationController navigation)
        : MainMenuBaseChangeToPageState<StorePageState>(navigation)
    {
        public override MainMenuPages TargetPage => MainMenuPages.Store;
    }
}
