using Engine.Rendering.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Widens the view and comes down to the road as its target gets faster, so that speed can be felt.</summary>
public sealed class SpeedLens : CameraExtension
{
    /// <summary>Metres per second at which the effect is full.</summary>
    private const float FullSpeed = 85f;

    /// <summary>A faster movement is treated as a teleport.</summary>
    private const float FastestSpeed = 200f;

    private float speed;
    private float acceleration;

    /// <summary>Degrees that the view gains.</summary>
    public float Widening { get; set; } = 16f;

    /// <summary>Metres that the camera sinks.</summary>
    public float Sinking { get; set; } = 0.4f;

    /// <summary>Metres that the camera comes nearer, so that its target stays as large although the view widens and the camera lags.</summary>
    public float Closing { get; set; } = 4f;

    protected override void PostPipelineStageCallback(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Finalize)
            return;

        if (deltaTime > 0f)
            Measure(camera.TargetMovement.Length() / deltaTime, deltaTime);

        var share = Math.Min(speed / FullSpeed, 1f);
        state.FieldOfView += Widening * share * (2f - share);

        // The position carries over to the next frame, where this offset would accumulate.
        var shift = new Vector3(0f, -Sinking * share, Closing * share);
        state.Shake += Vector3.Transform(shift, Quaternion.Conjugate(state.RawOrientation));
    }

    /// <summary>Single frames and fixed steps don't fit together exactly, so the speed is smoothed.</summary>
    private void Measure(float now, float deltaTime) =>
        speed = Smoothing.Damp(speed, now < FastestSpeed ? now : 0f, ref acceleration, 0.25f, deltaTime);
}
