using Engine.Rendering.Cameras;

namespace PDLX.Menu.Garage.Stage;

/// <summary>
/// Fits the car into the garage camera's view. The room is too small for the camera to back away, so a long car gets a wider view.
/// </summary>
public sealed class VehicleFraming : Component
{
    private const float NarrowestDegrees = 40f;
    private const float DegreesPerMeter = 6.8f;
    private const float SmoothSeconds = 0.3f;

    private VirtualCamera camera = null!;
    private float length;
    private float velocity;

    public required GarageVehicleDisplayer Displayer { get; init; }

    /// <summary>Grows with the view, so that it keeps its size in the window.</summary>
    public required Transform Sign { get; init; }

    /// <summary>What the camera looks at. It moves along the car, so that both ends stay in sight.</summary>
    public required Transform Aim { get; init; }

    protected override void OnCreated() =>
        camera = GetComponent<VirtualCamera>() ?? throw new InvalidOperationException($"'{Name}' is no camera.");

    protected override void Update()
    {
        length = Smoothing.Damp(length, Displayer.VehicleLengthMeters, ref velocity, SmoothSeconds, Clock.DeltaTime);
        camera.FieldOfView = Math.Max(NarrowestDegrees, length * DegreesPerMeter);
        Sign.LocalScale = new Vector3(HalfHeightAt(camera.FieldOfView) / HalfHeightAt(NarrowestDegrees));

        // The nearer end looks longer, so the middle of what is seen lies closer to it.
        var (nose, tail) = (DistanceTo(length / 2f), DistanceTo(-length / 2f));
        Aim.LocalPosition = Aim.LocalPosition with { Z = length / 2f * (tail - nose) / (tail + nose) };
    }

    private float DistanceTo(float z) => Vector3.Distance(Transform.Position, Aim.Parent!.TransformPoint(Aim.LocalPosition with { Z = z }));

    private static float HalfHeightAt(float degrees) => MathF.Tan(float.DegreesToRadians(degrees / 2f));
}
