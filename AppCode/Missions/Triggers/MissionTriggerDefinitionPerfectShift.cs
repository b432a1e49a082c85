namespace PDLX.Missions.Triggers;

/// <summary>Each perfect shift.</summary>
public sealed class MissionTriggerDefinitionPerfectShift : MissionTriggerDefinition
{
    /// <summary>Good ones count too.</summary>
    public bool AcceptGreat { get; set; }
}
