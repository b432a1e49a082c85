namespace Engine.Rendering.Cameras;

/// <summary>Always looks straight at the look-at target.</summary>
public sealed class HardLookAt : CameraBehavior
{
    public override CameraStage Stage => CameraStage.Aim;

    /// <summary>An offset from the target, in world space.</summary>
    public Vector3 LookAtOffset { get; set; }

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.LookedAt is { } target)
            state.RawOrientation = Rotations.Looking(target.Position + LookAtOffset - state.RawPosition);
    }
}
