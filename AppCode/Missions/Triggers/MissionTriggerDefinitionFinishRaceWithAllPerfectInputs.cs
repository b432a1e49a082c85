namespace PDLX.Missions.Triggers;

/// <summary>Each race without a late launch or shift.</summary>
public sealed class MissionTriggerDefinitionFinishRaceWithAllPerfectInputs : MissionTriggerDefinition;
