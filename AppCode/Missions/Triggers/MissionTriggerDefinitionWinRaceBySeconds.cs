using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts wins by a certain margin.</summary>
public sealed class MissionTriggerDefinitionWinRaceBySeconds : MissionTriggerDefinition
{
    public float Seconds { get; set; }

    /// <summary>The lead may be no larger; otherwise no smaller.</summary>
    public bool AtMost { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Race, Seconds, AtMost);

    private sealed class Trigger : MissionTrigger
    {
        private float? winningTime;

        public Trigger(RaceControlService race, float seconds, bool atMost)
        {
            race.RaceOver += OnRaceOver;
            race.SecondPlaceFinished += OnSecondPlaceFinished;
            OnDispose(() => race.RaceOver -= OnRaceOver);
            OnDispose(() => race.SecondPlaceFinished -= OnSecondPlaceFinished);

            void OnSecondPlaceFinished(float duration)
            {
                // A duration of 0 says that no second car has finished.
                if (duration <= 0f || winningTime is not { } time)
                    return;

                // A forced winner can have crossed second.
                var margin = Math.Abs(duration - time);
                winningTime = null;
                TriggerIf(atMost ? margin <= seconds : margin >= seconds);
            }
        }

        private void OnRaceOver(RaceResult result, bool finishedFirst, float duration) =>
            winningTime = result == RaceResult.PlayerWon ? duration : null;
    }
}
