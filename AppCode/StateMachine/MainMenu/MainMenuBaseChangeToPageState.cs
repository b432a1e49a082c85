using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Lasts as long as the animation to a page, and then activates the page.</summary>
public abstract class MainMenuBaseChangeToPageState<T> : TransitionState<T>
    where T : MainMenuBasePageState
{
    protected MainMenuBaseChangeToPageState(MainMenuNavigationController navigation) =>
        FinishTransition += (_, _) => navigation.ActivatePage(TargetPage);

    public abstract MainMenuPages TargetPage { get; }
}
