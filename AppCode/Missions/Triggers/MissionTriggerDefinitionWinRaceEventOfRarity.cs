/*
 * Reports a win if the results manager's last event has the chosen rarity.
 */
using PDLX.RaceEvents;

namespace PDLX.Missions.Triggers;

/// <summary>Counts wins in events of a rarity.</summary>
public sealed class MissionTriggerDefinitionWinRaceEventOfRarity : MissionTriggerDefinition
{
    public RaceEventRarity? Rarity { get; set; }

    /// <summary>
    /// The event is read anew at each win, as it changes between races.
    /// </summary>
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new WonRaceTrigger(game.RaceResults, (_, _) => game.RaceResults.LastRaceEvent?.Rarity == Rarity);
}
