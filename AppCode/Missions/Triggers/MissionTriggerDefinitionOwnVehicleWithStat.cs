namespace PDLX.Missions.Triggers;

/// <summary>When the selected car is good enough.</summary>
public sealed class MissionTriggerDefinitionOwnVehicleWithStat : MissionTriggerDefinition
{
    /// <summary>A variable of its stats.</summary>
    public string StatName { get; set; } = "power";

    public float Threshold { get; set; } = 1200f;
}
