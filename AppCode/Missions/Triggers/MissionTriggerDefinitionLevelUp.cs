namespace PDLX.Missions.Triggers;

/// <summary>Each level of the player, also those that he had before.</summary>
public sealed class MissionTriggerDefinitionLevelUp : MissionTriggerDefinition
{
    /// <summary>Levels up to this one don't count.</summary>
    public int StartFromLevel { get; set; } = 1;
}
