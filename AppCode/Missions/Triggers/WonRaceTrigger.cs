/*
 * Leaves the decision about each win to a condition that its creator supplies.
 */
using PDLX.RaceEvents;

namespace PDLX.Missions.Triggers;

/// <summary>Reports each win that meets a condition.</summary>
internal sealed class WonRaceTrigger : MissionTrigger
{
    public WonRaceTrigger(RaceResultsManager results, Condition counts)
    {
        results.PlayerWonRace += OnWon;
        OnDispose(() => results.PlayerWonRace -= OnWon);

        // The condition runs at the win, so it can read state that changes between races.
        void OnWon(int racesRun, int racesInEvent) => TriggerIf(counts(racesRun, racesInEvent));
    }

    public delegate bool Condition(int racesRun, int racesInEvent);
}
