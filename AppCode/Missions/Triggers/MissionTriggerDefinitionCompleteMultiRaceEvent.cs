/*
 * Reports only the win that ends an event: of three races, wins at 1 and 2 don't count, one at 3
 * does.
 */
namespace PDLX.Missions.Triggers;

/// <summary>Counts won events of several races.</summary>
public sealed class MissionTriggerDefinitionCompleteMultiRaceEvent : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new WonRaceTrigger(game.RaceResults, static (racesRun, racesInEvent) => racesInEvent > 1 && racesRun >= racesInEvent);
}
