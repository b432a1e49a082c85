using PDLX.GameData;

namespace PDLX.Missions.Triggers;

/// <summary>Each part of a brand in each race.</summary>
public sealed class MissionTriggerDefinitionRaceWithPartBrand : MissionTriggerDefinition
{
    public Brand? Brand { get; set; }
}
