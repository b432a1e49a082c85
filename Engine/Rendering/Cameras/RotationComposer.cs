namespace Engine.Rendering.Cameras;

/// <summary>Turns a virtual camera so that its look-at target keeps a place in the picture.</summary>
public sealed class RotationComposer : CameraBehavior
{
    public override CameraStage Stage => CameraStage.Aim;

    /// <summary>An offset from the target, in its local space.</summary>
    public Vector3 TargetOffset { get; set; }

    /// <summary>Where the target shows: 0 is the middle, 0.5 the right or upper edge.</summary>
    public Vector2 ScreenPosition { get; set; }

    /// <summary>The damping time in seconds.</summary>
    public float Damping { get; set; } = 0.3f;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.LookedAt is not { } target)
            return;

        var point = target.Position + Vector3.Transform(TargetOffset, target.Rotation);
        var direction = point - state.RawPosition;
        if (direction.LengthSquared() < 1e-12f)
            return;

        var looking = LookLevel(Vector3.Normalize(direction), state.FieldOfView);
        state.RawOrientation = Quaternion.Slerp(state.RawOrientation, looking, Cameras.Damping.Share(Damping, deltaTime));
    }

    /// <summary>Shows a direction at the screen position. The camera only pans and tilts, so that the horizon stays level.</summary>
    private Quaternion LookLevel(Vector3 direction, float fieldOfView)
    {
        var height = 2f * MathF.Tan(float.DegreesToRadians(fieldOfView / 2f));
        var aspect = World.Rendering.MainCamera?.Aspect ?? (16f / 9f);
        var (right, up) = (ScreenPosition.X * height * aspect, ScreenPosition.Y * height);

        // The target's height in the picture sets the tilt, and then its place across the picture sets the pan.
        var rise = direction.Y * new Vector3(right, up, 1f).Length() / new Vector2(up, 1f).Length();
        var tilt = MathF.Asin(Math.Clamp(rise, -1f, 1f)) - MathF.Atan(up);
        var ahead = MathF.Cos(tilt) - (up * MathF.Sin(tilt));
        var pan = MathF.Atan2(direction.X, direction.Z) - MathF.Atan2(right, ahead);
        return Rotations.FromEulerDegrees(-float.RadiansToDegrees(tilt), float.RadiansToDegrees(pan), 0f);
    }
}
