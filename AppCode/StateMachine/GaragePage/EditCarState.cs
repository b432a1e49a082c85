using PDLX.Menu;

namespace PDLX.StateMachine.GaragePage;

/// <summary>The list of the parts that the car can be given.</summary>
public sealed class EditCarState : BaseState, IPageChildState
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
