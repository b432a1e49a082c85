/*
 * Nests the garage's view machine in a menu page: it is initialised on entry, updated each frame
 * and cleaned up on exit. Before a page change, EnsureCanChangePageAsync closes child views one at
 * a time until none is current.
 */
using PDLX.Menu;
using PDLX.Menu.Navigation;
using PDLX.StateMachine.GaragePage;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Runs the garage's views. The page can be left only from the main one.</summary>
public sealed class GaragePageState(MainMenuNavigationController navigation, GaragePageStateMachine views)
    : MainMenuBasePageState(navigation)
{
    private const int MostPassThroughs = 10;

    public override MainMenuPages SelfPage => MainMenuPages.Garage;

    /// <summary>
    /// False during a transition too, since the current state is then not the main view.
    /// </summary>
    public override bool CanChangePage => views.CurrentState is MainGarageState;

    public override async Task<bool> EnsureCanChangePageAsync()
    {
        // Lets a running transition end first, so that the loop judges the view it leads to.
        if (views.CurrentState is ITransitionState transition)
            await StateMachine.PassAsync(transition);

        // The view is checked at the start of each pass. From the crew view, pass 0 closes it and
        // pass 1 returns true; a tenth closing would end in the exception.
        for (var passes = 0; passes < MostPassThroughs; passes++)
        {
            if (views.CurrentState is not IPageChildState child)
                return true;
            if (!await child.ConfirmExitAsync())
                return false;
            await views.TransitionThroughAsync(child.ExitToParentState);
        }

        throw new InvalidOperationException("Cannot change page");
    }

    public override void Enter()
    {
        base.Enter();
        views.Initialize();
    }

    public override void Exit()
    {
        base.Exit();
        views.Cleanup();
    }

    public override void Update() => views.Update();

    /// <summary>
    /// The open view gets the button first; the page goes to the home page only if the view skips
    /// it.
    /// </summary>
    public override IFocusable.BackPressedResult BackButtonPressed() =>
        views.BackButtonPressed() == IFocusable.BackPressedResult.Skipped ? base.BackButtonPressed() : IFocusable.BackPressedResult.Handled;

    public sealed class ChangeToGaragePageState(MainMenuNavigationController navigation)
        : MainMenuBaseChangeToPageState<GaragePageState>(navigation)
    {
        public override MainMenuPages TargetPage => MainMenuPages.Garage;
    }
}
