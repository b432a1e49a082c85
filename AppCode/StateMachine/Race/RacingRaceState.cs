using Lattix.Util.Device;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Services;

namespace PDLX.StateMachine.Race;

/// <summary>Lasts from the green light until shortly after both cars have finished.</summary>
public sealed class RacingRaceState(RaceControlService race, Skarnel skarnel, AppConfiguration configuration)
    : RunningRaceState(race, skarnel)
{
    // Game times; null until the car has finished.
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

    /// <summary>A disqualified player's car never reports a finish of its own.</summary>
    private void NoteSecond(float time)
    {
        secondFinishedAt = World.Current.Clock.Time;
        playerFinishedAt ??= secondFinishedAt;
    }
}
