using Engine.Injection;
using Engine.Rendering;
using Lattix.DependencyInjection;
using PDLX.StateMachine;
using PDLX.StateMachine.GaragePage;
using PDLX.StateMachine.MainMenu;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Keeps its object at one spot of the camera's view, and parks it at its own place while a garage overlay is open.</summary>
public sealed class VehicleDataFollowCamera : Component, IInjectOnLoad
{
    private Pose parked;
    private Vector3 velocity;
    private Vector3 scaleVelocity;
    private float yawVelocity;
    private double? transitionStart;

    public required Camera TargetCamera { get; init; }

    public float RotationSmoothTime { get; init; } = 0.4f;

    public float PositionSmoothTime { get; init; } = 0.4f;

    public float TransitionDuration { get; init; } = 0.25f;

    /// <summary>X and y from the lower left corner, 0 to 1; z in metres ahead.</summary>
    public Vector3 FacingViewportPosition { get; init; } = new(0.05f, 0.71f, 3f);

    /// <summary>At this distance the object has its own scale. Nearer it shrinks, so that it keeps its size on screen.</summary>
    public float ReferenceDistance { get; init; } = 10.1f;

    [InjectedProperty]
    private Lazy<MainMenuStateMachine> Menu { get; set; } = null!;

    [InjectedProperty]
    private Lazy<GaragePageStateMachine> GaragePage { get; set; } = null!;

    protected override void Start() => parked = new Pose(Transform.Position, Transform.Rotation, Transform.LocalScale);

    protected override void LateUpdate()
    {
        var view = Menu.Value.CurrentState is GaragePageState ? GaragePage.Value.CurrentState : null;
        transitionStart = view is ITransitionState ? transitionStart ?? Clock.Time : null;
        if (view is EditCarState or ManageCrewState)
        {
            velocity = Vector3.Zero;
            Apply(parked);
        }
        else if (transitionStart is { } start)
        {
            var progress = Math.Clamp((float)(Clock.Time - start) / TransitionDuration, 0f, 1f);
            Apply(Follow().BlendTo(parked, view is TransitionState<MainGarageState> ? 1f - progress : progress));
        }
        else
        {
            Apply(Follow());
        }
    }

    private Pose Follow()
    {
        var seconds = Clock.DeltaTime;
        var camera = TargetCamera.Transform;

        // Smoothed in the camera's space: viewport coordinates grow without bound when a cut leaves the object beside the camera.
        var target = camera.InverseTransformPoint(TargetCamera.ViewportToWorld(FacingViewportPosition));
        var point = Smoothing.Damp(camera.InverseTransformPoint(Transform.Position), target, ref velocity, PositionSmoothTime, seconds);
        var scale = Smoothing.Damp(
            Transform.LocalScale,
            parked.Scale * (Math.Max(0f, point.Z) / ReferenceDistance),
            ref scaleVelocity,
            PositionSmoothTime,
            seconds
        );
        var yaw = Smoothing.DampAngle(Transform.EulerAngles.Y, camera.EulerAngles.Y + 180f, ref yawVelocity, RotationSmoothTime, seconds);
        return new Pose(camera.TransformPoint(point), Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(yaw)), scale);
    }

    private void Apply(Pose pose)
    {
        Transform.SetPositionAndRotation(pose.Position, pose.Rotation);
        Transform.LocalScale = pose.Scale;
    }

    private readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
    {
        public Pose BlendTo(Pose other, float share) =>
            new(
                Vector3.Lerp(Position, other.Position, share),
                Quaternion.Lerp(Rotation, other.Rotation, share),
                Vector3.Lerp(Scale, other.Scale, share)
            );
    }
}
