namespace PDLX.Missions.Triggers;

/// <summary>Each upgrade.</summary>
public sealed class MissionTriggerDefinitionUpgradeVehiclePart : MissionTriggerDefinition
{
    /// <summary>The level that it must lead to; below 1 any.</summary>
    public int MinLevel { get; set; }

    /// <summary>Only cars; otherwise only parts.</summary>
    public bool Vehicle { get; set; }
}
