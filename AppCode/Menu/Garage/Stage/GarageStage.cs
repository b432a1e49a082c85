using Engine.Rendering.Cameras;
using PDLX.Gameplay.Cameras;

namespace PDLX.Menu.Garage.Stage;

/// <summary>The 3D side of the garage that its page controls: the car, and the camera that orbits it.</summary>
public sealed class GarageStage : Component
{
    public required GarageVehicleDisplayer Displayer { get; init; }

    /// <summary>Names the car's class above it.</summary>
    public required SceneObject Sign { get; init; }

    public required OrbitalFollow Orbit { get; init; }

    public required OrbitByHand CameraInput { get; init; }
}
