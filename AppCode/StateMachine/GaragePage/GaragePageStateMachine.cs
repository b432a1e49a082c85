/*
 * Starts on the main view and registers three views with the four transitions between them. The
 * edit and crew views are linked only through the main one, so going from one to the other passes
 * it.
 */
namespace PDLX.StateMachine.GaragePage;

/// <summary>Decides which view of the garage page is shown.</summary>
public sealed class GaragePageStateMachine : StateMachine
{
    public GaragePageStateMachine(
        MainGarageState main,
        EditCarState editCar,
        ManageCrewState manageCrew,
        MainGarageState.TransitionToEditCarState toEditCar,
        EditCarState.TransitionToMainGarageState fromEditCar,
        MainGarageState.TransitionToManageCrewState toManageCrew,
        ManageCrewState.TransitionToMainGarageState fromManageCrew
    )
    {
        InitialState = main;
        RegisterStates(main, editCar, manageCrew, toEditCar, fromEditCar, toManageCrew, fromManageCrew);
    }

    public override IState InitialState { get; }
}
