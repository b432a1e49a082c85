using System.Collections;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Race;

/// <summary>
/// Measures how long after green the opponent breaks the staging beam. How that is measured depends on the kind of car. Records nothing
/// when the car is gone or the race is over.
/// </summary>
internal sealed class OpponentReactionWatch(
    RacingGameManager race,
    AbstractCarController car,
    float beamDistance,
    float reactionWithoutProfile
)
{
    private bool IsPointless => !car.IsAlive() || car != race.PlayerAICar || race.CurrentRaceState == RacingGameManager.RaceState.RaceOver;

    private bool IsGreen => race.RaceStartTime > 0.0;

    private bool IsThroughBeam => car.StagingBeamForwardDistanceFromOrigin() >= beamDistance;

    private double Now => race.Clock.Time;

    public IEnumerator Run() =>
        car switch
        {
            ReplayCarController replay => WatchReplay(replay),
            TimedCarController timed => WatchTimed(timed),
            _ => WatchDriven(),
        };

    /// <summary>The recorded car may leave early. Its reaction counts from its own green light.</summary>
    private IEnumerator WatchReplay(ReplayCarController replay)
    {
        while (!IsPointless && !IsThroughBeam)
            yield return null;
        var crossedAt = Now;
        while (!IsPointless && !IsGreen)
            yield return null;

        var anchor = replay.InputController?.PlaybackGreenAnchorWallTime ?? 0.0;
        Record(crossedAt - (anchor > 0.0 ? anchor : race.RaceStartTime));
    }

    private IEnumerator WatchTimed(TimedCarController timed)
    {
        while (!IsPointless && !IsGreen)
            yield return null;
        if (IsPointless)
            yield break;

        var seconds = timed.GetProfileSecondsToReachDistance(beamDistance);
        if (seconds <= 0f)
            seconds = reactionWithoutProfile;
        yield return new WaitSeconds(seconds);
        Record(seconds);
    }

    private IEnumerator WatchDriven()
    {
        while (!IsPointless && (!IsGreen || !IsThroughBeam))
            yield return null;
        Record(Now - race.RaceStartTime);
    }

    private void Record(double reactionSeconds)
    {
        if (!IsPointless)
            car.RecordStagingBeamCrossForSlip((float)reactionSeconds);
    }
}
