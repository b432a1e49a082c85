using PDLX.RaceEvents;

namespace PDLX.Missions.Triggers;

/// <summary>Each victory in an event of a colour.</summary>
public sealed class MissionTriggerDefinitionWinRaceEventByColor : MissionTriggerDefinition
{
    public RaceEventColor? Color { get; set; }
}
