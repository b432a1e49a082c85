/*
 * Once the aim stage has set the camera's orientation, turns it back about the world's vertical
 * axis by as much as its yaw from BaselineDirection exceeds MaxYaw.
 */
using Engine.Rendering.Cameras;

namespace PDLX.Shared;

/// <summary>Limits a virtual camera's yaw around a direction; its pitch stays free.</summary>
public sealed class ClampLookAtAngle : CameraExtension
{
    private const float ShortestLevelPart = 1e-6f;

    /// <summary>Degrees to either side.</summary>
    public float MaxYaw { get; set; } = 45f;

    public Vector3 BaselineDirection { get; set; } = Vector3.UnitX;

    protected override void PostPipelineStageCallback(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Aim)
            return;

        var forward = Vector3.Transform(Vector3.UnitZ, state.RawOrientation);
        // A nearly vertical direction has no usable heading, so the orientation then stays as it
        // is.
        if (IsUpright(forward) || IsUpright(BaselineDirection))
            return;

        var yaw = Smoothing.DeltaAngle(HeadingOf(BaselineDirection), HeadingOf(forward));
        // With MaxYaw 45, a yaw of 60 gives 45 - 60 = -15 degrees of turn, and a yaw of 30 gives
        // none.
        state.RawOrientation = Rotations.AboutAxis(Vector3.UnitY, Math.Clamp(yaw, -MaxYaw, MaxYaw) - yaw) * state.RawOrientation;
    }

    private static bool IsUpright(Vector3 direction) => (direction.X * direction.X) + (direction.Z * direction.Z) < ShortestLevelPart;

    private static float HeadingOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * 180f / MathF.PI;
}
