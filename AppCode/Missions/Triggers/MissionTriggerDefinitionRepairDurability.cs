namespace PDLX.Missions.Triggers;

/// <summary>Each point of durability that is repaired.</summary>
public sealed class MissionTriggerDefinitionRepairDurability : MissionTriggerDefinition;
