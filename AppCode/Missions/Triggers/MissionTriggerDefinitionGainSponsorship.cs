namespace PDLX.Missions.Triggers;

/// <summary>Each sponsorship that begins.</summary>
public sealed class MissionTriggerDefinitionGainSponsorship : MissionTriggerDefinition;
