namespace PDLX.StateMachine.GaragePage;

/// <summary>The car with its equipped parts and its crew.</summary>
public sealed class MainGarageState : BaseState
{
    public sealed class TransitionToEditCarState : TransitionState<EditCarState>;

    public sealed class TransitionToManageCrewState : TransitionState<ManageCrewState>;
}
