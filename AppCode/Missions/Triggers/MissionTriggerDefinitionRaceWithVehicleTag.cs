namespace PDLX.Missions.Triggers;

/// <summary>Each race with a kind of car.</summary>
public sealed class MissionTriggerDefinitionRaceWithVehicleTag : MissionTriggerDefinition
{
    /// <summary>One of the car's tags.</summary>
    public string Tag { get; set; } = "";
}
