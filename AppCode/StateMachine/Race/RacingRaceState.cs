using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>From the green light until both cars have finished and the player has seen it.</summary>
public sealed class RacingRaceState(RaceControlService race, AppConfiguration configuration) : RunningRaceState(race)
{
    // Game times; null until it has happened.
    private double? playerFinishedAt;
    private double? secondFinishedAt;

    public override void Enter()
    {
        base.Enter();
        playerFinishedAt = secondFinishedAt = null;
        Race.PlayerFinishedRace += NotePlayer;
        Race.SecondPlaceFinished += NoteSecond;
    }

    public override void Exit()
    {
        base.Exit();
        Race.PlayerFinishedRace -= NotePlayer;
        Race.SecondPlaceFinished -= NoteSecond;
    }

    public override void Update()
    {
        var now = World.Current.Clock.Time;
        if (
            now - playerFinishedAt >= configuration.RaceTuningData.MinDelayAfterLocalPlayerFinish
            && now - secondFinishedAt >= configuration.RaceTuningData.MinDelayAfterOpponentFinish
        )
            StateMachine.TransitionTo<RacingResultsState>();
    }

    private void NotePlayer(AbstractCarController car, double crossingTime) => playerFinishedAt ??= World.Current.Clock.Time;

    /// <summary>The player's car may have been stopped before the line.</summary>
    private void NoteSecond(float time)
    {
        secondFinishedAt = World.Current.Clock.Time;
        playerFinishedAt ??= secondFinishedAt;
    }
}
