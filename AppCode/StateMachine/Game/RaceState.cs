using Lattix.MessageQueue;
using PDLX.Gameplay.Race;
using PDLX.Services;
using PDLX.Startup;
using PDLX.StateMachine.Race;

namespace PDLX.StateMachine.Game;

/// <summary>Runs one race in its scene. The next race of the event follows, or the main menu.</summary>
public sealed class RaceState : SubStateMachineState
{
    private readonly RaceStateMachine raceStateMachine;
    private readonly RaceControlService race;
    private readonly RaceSetupService setup;
    private readonly RaceSetupOpponentService opponents;
    private readonly RaceSetupFailure failure;
    private readonly MessageQueueManager messages;

    public RaceState(
        RaceStateMachine raceStateMachine,
        RaceControlService race,
        RaceSetupService setup,
        RaceSetupOpponentService opponents,
        RaceSetupFailure failure,
        MessageQueueManager messages
    )
    {
        this.raceStateMachine = raceStateMachine;
        this.race = race;
        this.setup = setup;
        this.opponents = opponents;
        this.failure = failure;
        this.messages = messages;
        raceStateMachine.StateChanged += HoldSystemMessages;
        raceStateMachine.GetState<RaceSetupState>()!.OnSetupFailed += OnSetupFailed;
        raceStateMachine.GetState<RacingCountdownState>()!.OnQuitRace += OnRaceEnded;
        raceStateMachine.GetState<RacingRaceState>()!.OnQuitRace += OnRaceEnded;
        raceStateMachine.GetState<RacingResultsState>()!.OnEndRace += OnRaceEnded;
    }

    public override StateMachine SubStateMachine => raceStateMachine;

    public override void Enter()
    {
        base.Enter();
        LowMemoryResponder.Suspend();
    }

    public override void Exit()
    {
        base.Exit();
        LowMemoryResponder.Resume();
        messages.SystemMessages.Disabled = false;

        // After a quit the cars drive on until the scene is unloaded. Their events must not count for the next race.
        race.ClearManager();
        opponents.ClearOpponent();
    }

    /// <summary>A dialog would take the controls from a player who is driving, so it waits for the results.</summary>
    private void HoldSystemMessages(IState? previous, IState? current) => messages.SystemMessages.Disabled = current is RunningRaceState;

    private void OnRaceEnded() => StateMachine.TransitionTo(setup.IsRaceEventComplete ? typeof(LoadMainMenuState) : typeof(LoadRaceState));

    private void OnSetupFailed()
    {
        failure.Report();
        StateMachine.TransitionTo<LoadMainMenuState>();
    }
}
