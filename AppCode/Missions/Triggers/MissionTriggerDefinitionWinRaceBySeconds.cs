namespace PDLX.Missions.Triggers;

/// <summary>Each victory by a lead.</summary>
public sealed class MissionTriggerDefinitionWinRaceBySeconds : MissionTriggerDefinition
{
    public float Seconds { get; set; }

    /// <summary>The lead may be no larger; otherwise no smaller.</summary>
    public bool AtMost { get; set; }
}
