namespace PDLX.Missions.Triggers;

/// <summary>When the racing licence is complete.</summary>
public sealed class MissionTriggerDefinitionCompleteLicense : MissionTriggerDefinition;
