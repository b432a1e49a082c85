using PDLX.RaceEvents;

namespace PDLX.Missions.Triggers;

/// <summary>Each victory in an event of a rarity.</summary>
public sealed class MissionTriggerDefinitionWinRaceEventOfRarity : MissionTriggerDefinition
{
    public RaceEventRarity? Rarity { get; set; }
}
