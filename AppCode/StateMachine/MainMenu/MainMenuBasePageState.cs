using PDLX.Menu;
using PDLX.Menu.Navigation;

namespace PDLX.StateMachine.MainMenu;

/// <summary>One page of the main menu. Only the current page handles clicks on the bottom bar. Back leads to the home page.</summary>
public abstract class MainMenuBasePageState(MainMenuNavigationController navigation) : BaseState
{
    public abstract MainMenuPages SelfPage { get; }

    public virtual bool CanChangePage => true;

    /// <summary>Closes the child views that keep the page from being left.</summary>
    /// <returns>False when the player prefers to stay.</returns>
    public virtual Task<bool> EnsureCanChangePageAsync() => Task.FromResult(true);

    public override void Enter()
    {
        base.Enter();
        navigation.OnPageClicked += ChangeToPage;
    }

    public override void Exit()
    {
        base.Exit();
        navigation.OnPageClicked -= ChangeToPage;
    }

    public override IFocusable.BackPressedResult BackButtonPressed()
    {
        ChangeToPage(MainMenuPages.Home);
        return IFocusable.BackPressedResult.Handled;
    }

    public void ChangeToPage(MainMenuPages page)
    {
        if (page == SelfPage || !CanChangePage)
            return;

        StateMachine.TransitionTo(
            page switch
            {
                MainMenuPages.Store => typeof(StorePageState.ChangeToStorePageState),
                MainMenuPages.Garage => typeof(GaragePageState.ChangeToGaragePageState),
                MainMenuPages.Home => typeof(HomePageState.ChangeToHomePageState),
                MainMenuPages.Teams => typeof(TeamsPageState.ChangeToTeamsPageState),
                MainMenuPages.Tournaments => typeof(TournamentsPageState.ChangeToTournamentsPageState),
                _ => throw new ArgumentOutOfRangeException(nameof(page)),
            }
        );
    }
}
