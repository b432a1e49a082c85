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
        var looking = Rotations.Looking(point - state.RawPosition);
        if (ScreenPosition != Vector2.Zero)
        {
            var half = MathF.Tan(state.FieldOfView * MathF.PI / 360f) * 2f;
            var aspect = World.Rendering.MainCamera?.Aspect ?? (16f / 9f);
            var (right, up) = (ScreenPosition.X * half * aspect, ScreenPosition.Y * half);
            looking *= Quaternion.Conjugate(Rotations.Looking(new Vector3(right, up, 1f)));
        }

        state.RawOrientation = Quaternion.Slerp(state.RawOrientation, looking, Cameras.Damping.Share(Damping, deltaTime));
    }
}
