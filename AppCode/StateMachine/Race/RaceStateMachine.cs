namespace PDLX.StateMachine.Race;

/// <summary>Leads through one race, from an empty strip to the results.</summary>
public sealed class RaceStateMachine : StateMachine
{
    public RaceStateMachine(
        RaceSetupState setup,
        RacingCountdownState countdown,
        RacingRaceState race,
        RacingResultsState results,
        ErrorSceneState error
    )
    {
        InitialState = setup;
        RegisterStates(setup, countdown, race, results, error);
    }

    public override IState InitialState { get; }
}
