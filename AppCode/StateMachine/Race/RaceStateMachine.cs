/*
 * Starts each race at the set-up; RaceState listens to events of the other states as well to learn
 * when to leave the race.
 */
namespace PDLX.StateMachine.Race;

/// <summary>Runs one race, from its set-up to the results.</summary>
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
