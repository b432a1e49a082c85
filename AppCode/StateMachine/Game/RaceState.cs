using Lattix.MessageQueue;
using PDLX.GameData;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.StateMachine.Race;

namespace PDLX.StateMachine.Game;

/// <summary>Runs one race in its scene. The next one follows.</summary>
public sealed class RaceState : SubStateMachineState
{
    private readonly RaceStateMachine raceStateMachine;
    private readonly RaceControlService race;
    private readonly RaceSetupOpponentService opponents;
    private readonly IRaceResults results;
    private readonly MessageQueueManager messages;
    private readonly AppConfiguration configuration;

    public RaceState(
        RaceStateMachine raceStateMachine,
        RaceControlService race,
        RaceSetupOpponentService opponents,
        IRaceResults results,
        MessageQueueManager messages,
        AppConfiguration configuration
    )
    {
        (this.raceStateMachine, this.race, this.opponents, this.results) = (raceStateMachine, race, opponents, results);
        (this.messages, this.configuration) = (messages, configuration);
        raceStateMachine.GetState<RaceSetupState>()!.OnSetupFailed += OnSetupFailed;
        raceStateMachine.GetState<RacingCountdownState>()!.OnQuitRace += OnRaceEnded;
        raceStateMachine.GetState<RacingRaceState>()!.OnQuitRace += OnRaceEnded;
        raceStateMachine.GetState<RacingResultsState>()!.OnEndRace += OnRaceEnded;
    }

    public override StateMachine SubStateMachine => raceStateMachine;

    public override void Exit()
    {
        base.Exit();

        // The cars of a race that was quit run on until its scene goes, and nobody must take that for the next race.
        race.ClearManager();
        opponents.ClearOpponent();
    }

    private void OnRaceEnded() => StateMachine.TransitionTo<LoadRaceState>();

    private void OnSetupFailed()
    {
        results.CancelRace();
        messages.GameMessages.QueueAlert(configuration.AsyncMultiplayerConfig?.FailedToFindOpponentText ?? "", callback: OnRaceEnded);
    }
}
