using Engine.Rendering.Cameras;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Widens the garage camera's view for a long car. The room is too small for the camera to back away.</summary>
public sealed class VehicleFraming : Component
{
    private const float NarrowestDegrees = 40f;
    private const float DegreesPerMeter = 6.8f;
    private const float SmoothSeconds = 0.3f;

    private VirtualCamera camera = null!;
    private float velocity;

    public required GarageVehicleDisplayer Displayer { get; init; }

    /// <summary>Grows with the view, so that it keeps its size in the window.</summary>
    public required Transform Sign { get; init; }

    protected override void OnCreated() =>
        camera = GetComponent<VirtualCamera>() ?? throw new InvalidOperationException($"'{Name}' is no camera.");

    protected override void Update()
    {
        var target = Math.Max(NarrowestDegrees, Displayer.VehicleLengthMeters * DegreesPerMeter);
        camera.FieldOfView = Smoothing.Damp(camera.FieldOfView, target, ref velocity, SmoothSeconds, Clock.DeltaTime);
        Sign.LocalScale = new Vector3(HalfHeightAt(camera.FieldOfView) / HalfHeightAt(NarrowestDegrees));
    }

    private static float HalfHeightAt(float degrees) => MathF.Tan(float.DegreesToRadians(degrees / 2f));
}
