namespace PDLX.GameData;

/// <summary>An engine. It also sets how fast the engine speed fluctuates while the player prepares the launch.</summary>
public sealed class EngineVehiclePart : VehiclePart
{
    public float LaunchRPMVarianceFrequency { get; set; } = 0.5f;
}
