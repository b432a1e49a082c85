namespace PDLX.GameData;

/// <summary>The engine also decides how restless the engine speed is while the player pulls back.</summary>
public sealed class EngineVehiclePart : VehiclePart
{
    public float LaunchRPMVarianceFrequency { get; set; } = 0.5f;
}
