namespace PDLX.Missions.Triggers;

/// <summary>Each point of heat.</summary>
public sealed class MissionTriggerDefinitionGainHeat : MissionTriggerDefinition;
