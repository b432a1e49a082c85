using Engine.Rendering.Cameras;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Rides on the car of its target, at one of the points that every car has for this.</summary>
public sealed class RideAlong : CameraBehavior
{
    public override CameraStage Stage => CameraStage.Body;

    public required Func<CommonVehicleComponents.ReplayCameraPoints, Transform?> Point { get; set; }

    /// <summary>From the point, in the car's directions.</summary>
    public Vector3 Offset { get; set; }

    protected override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (
            camera.TrackingTarget?.SceneObject.GetComponentInParent<AbstractVehicleComponents>()?.CommonVehicleComponents is { } car
            && Point(car.ReplayPoints) is { } point
        )
            (state.RawPosition, state.RawOrientation) = (point.TransformPoint(Offset), point.Rotation);
    }
}
