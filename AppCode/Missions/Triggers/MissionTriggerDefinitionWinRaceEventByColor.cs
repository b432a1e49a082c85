/*
 * Reports a win if the results manager's last event has the chosen colour.
 */
using PDLX.RaceEvents;

namespace PDLX.Missions.Triggers;

/// <summary>Counts wins in events of a colour.</summary>
public sealed class MissionTriggerDefinitionWinRaceEventByColor : MissionTriggerDefinition
{
    public RaceEventColor? Color { get; set; }

    /// <summary>
    /// The event is looked up at the win, not when the trigger is created.
    /// </summary>
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new WonRaceTrigger(game.RaceResults, (_, _) => game.RaceResults.LastRaceEvent?.Color == Color);
}
