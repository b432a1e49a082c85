namespace PDLX.Missions.Triggers;

/// <summary>Each launch at the perfect engine speed.</summary>
public sealed class MissionTriggerDefinitionPerfectLaunch : MissionTriggerDefinition
{
    /// <summary>Good ones count too.</summary>
    public bool AcceptGreat { get; set; }
}
