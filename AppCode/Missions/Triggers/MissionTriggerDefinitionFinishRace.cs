namespace PDLX.Missions.Triggers;

/// <summary>Each race.</summary>
public sealed class MissionTriggerDefinitionFinishRace : MissionTriggerDefinition
{
    /// <summary>Only victories.</summary>
    public bool Win { get; set; } = true;
}
