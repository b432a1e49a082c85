using PDLX.Menu;

namespace PDLX.StateMachine.GaragePage;

/// <summary>The view in which the active crew is chosen.</summary>
public sealed class ManageCrewState : BaseState, IPageChildState
{
    public Type ExitToParentState => typeof(TransitionToMainGarageState);

    public override IFocusable.BackPressedResult BackButtonPressed()
    {
        Dismiss();
        return IFocusable.BackPressedResult.Handled;
    }

    private void Dismiss() => StateMachine.TransitionTo(ExitToParentState);

    public sealed class TransitionToMainGarageState : TransitionState<MainGarageState>;
}
