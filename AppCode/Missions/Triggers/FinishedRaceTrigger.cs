/*
 * Subscribes to both outcomes of a race and calls the count function only when a result comes in,
 * so the number reflects the state at that moment and not at creation.
 */
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Missions.Triggers;

/// <summary>Reports a count for each race that is won, or lost without quitting.</summary>
internal sealed class FinishedRaceTrigger : MissionTrigger
{
    public FinishedRaceTrigger(RaceResultsManager results, Func<int> count)
    {
        results.PlayerWonRace += OnWon;
        results.PlayerLostRace += OnLost;
        OnDispose(() => results.PlayerWonRace -= OnWon);
        OnDispose(() => results.PlayerLostRace -= OnLost);

        void OnWon(int racesRun, int racesInEvent) => OnTriggered(count());

        void OnLost(RaceResult result)
        {
            // A loss by quitting reports nothing, not even a zero.
            if (result != RaceResult.PlayerQuit)
                OnTriggered(count());
        }
    }
}
