/*
 * Shows the crew choice until a dismiss click or the back button starts the transition to the main
 * garage view. As an IPageChildState it also tells GaragePageState how to close it.
 */
using PDLX.Menu;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Crew;

namespace PDLX.StateMachine.GaragePage;

/// <summary>The view in which the active crew is chosen.</summary>
public sealed class ManageCrewState(GaragePageNavigationController navigation, CrewManagementController crew) : BaseState, IPageChildState
{
    public Type ExitToParentState => typeof(TransitionToMainGarageState);

    /// <summary>
    /// GaragePageState awaits this before it closes the view for a page change; false keeps the
    /// player here.
    /// </summary>
    public Task<bool> ConfirmExitAsync() => crew.ConfirmDiscardAsync();

    public override void Enter()
    {
        base.Enter();
        navigation.DismissManageCrewClicked += Dismiss;
    }

    public override void Exit()
    {
        base.Exit();
        navigation.DismissManageCrewClicked -= Dismiss;
    }

    public override IFocusable.BackPressedResult BackButtonPressed()
    {
        Dismiss();
        return IFocusable.BackPressedResult.Handled;
    }

    private void Dismiss() => StateMachine.TransitionTo(ExitToParentState);

    public sealed class TransitionToMainGarageState : TransitionState<MainGarageState>;
}
