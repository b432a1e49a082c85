using PDLX.GameData;

namespace PDLX.Missions.Triggers;

/// <summary>Each part of a rarity in each race.</summary>
public sealed class MissionTriggerDefinitionRaceWithPartRarity : MissionTriggerDefinition
{
    public PartRarity? Rarity { get; set; }
}
