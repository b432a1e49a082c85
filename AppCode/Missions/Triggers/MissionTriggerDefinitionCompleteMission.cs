namespace PDLX.Missions.Triggers;

/// <summary>Each completed mission.</summary>
public sealed class MissionTriggerDefinitionCompleteMission : MissionTriggerDefinition
{
    /// <summary>Empty for any type.</summary>
    public List<MissionType> MissionTypeFilter { get; set; } = [];
}
