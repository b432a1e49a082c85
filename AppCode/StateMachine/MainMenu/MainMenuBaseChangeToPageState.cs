using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Lasts while a page's animation plays, and marks the page as the active one at its end.</summary>
public abstract class MainMenuBaseChangeToPageState<T> : TransitionState<T>
    where T : MainMenuBasePageState
{
    protected MainMenuBaseChangeToPageState(MainMenuNavigationController navigation) =>
        FinishTransition += (_, _) => navigation.ActivatePage(TargetPage);

    public abstract MainMenuPages TargetPage { get; }
}
