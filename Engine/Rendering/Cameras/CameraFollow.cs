namespace Engine.Rendering.Cameras;

/// <summary>Which directions an offset is measured in.</summary>
public enum OffsetSpace
{
    /// <summary>Turns with the target.</summary>
    Target,

    /// <summary>Turns with the target's heading only and stays level.</summary>
    TargetHeading,
    World,
}

/// <summary>Keeps a virtual camera at an offset from its target.</summary>
public sealed class CameraFollow : CameraBehavior
{
    private Quaternion heading = Quaternion.Identity;

    public override CameraStage Stage => CameraStage.Body;

    public Vector3 FollowOffset { get; set; } = new(0f, 1.5f, -6f);

    public OffsetSpace Space { get; set; } = OffsetSpace.TargetHeading;

    /// <summary>Seconds to catch up along the offset's own directions.</summary>
    public Vector3 PositionDamping { get; set; } = new(0.3f);

    /// <summary>Seconds to follow a turn.</summary>
    public float RotationDamping { get; set; } = 0.5f;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.Tracked is not { } target)
            return;

        var wanted = Space switch
        {
            OffsetSpace.Target => target.Rotation,
            OffsetSpace.TargetHeading => Rotations.Looking(target.Forward with { Y = 0f }),
            _ => Quaternion.Identity,
        };
        heading = Quaternion.Slerp(heading, wanted, Damping.Share(RotationDamping, deltaTime));
        var missing = target.Position + Vector3.Transform(FollowOffset, heading) - state.RawPosition;
        state.RawPosition += Damping.Step(missing, camera.TargetMovement, PositionDamping, heading, deltaTime);
    }
}
