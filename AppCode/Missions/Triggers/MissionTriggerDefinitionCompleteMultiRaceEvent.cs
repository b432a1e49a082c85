namespace PDLX.Missions.Triggers;

/// <summary>Each event of several races that is won.</summary>
public sealed class MissionTriggerDefinitionCompleteMultiRaceEvent : MissionTriggerDefinition;
