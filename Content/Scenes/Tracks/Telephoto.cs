using Engine.Rendering.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Zooms in on a target that is far away, and out again as it comes.</summary>
public sealed class Telephoto : CameraExtension
{
    private const float Narrowest = 4f;

    /// <summary>How much the picture shows at the target from its lower to its upper edge, in metres.</summary>
    public float ShownHeight { get; set; } = 5.5f;

    protected override void PostPipelineStageCallback(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Body || (camera.LookAtTarget ?? camera.TrackingTarget) is not { } target)
            return;

        var distance = Vector3.Distance(target.Position, state.RawPosition);
        var angle = 2f * MathF.Atan(ShownHeight / 2f / Math.Max(distance, 0.1f)) * 180f / MathF.PI;
        state.FieldOfView = Math.Clamp(angle, Narrowest, camera.FieldOfView);
    }
}
