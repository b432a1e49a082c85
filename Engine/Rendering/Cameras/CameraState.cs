namespace Engine.Rendering.Cameras;

/// <summary>The position, rotation and field of view of a virtual camera.</summary>
/// <param name="RawOrientation">The aim without the shake.</param>
/// <param name="Shake">Added to the position, in the camera's own directions.</param>
/// <param name="ShakeTurn">A turn after the aim.</param>
public record struct CameraState(
    Vector3 RawPosition,
    Quaternion RawOrientation,
    float FieldOfView,
    float Roll,
    Vector3 Shake,
    Quaternion ShakeTurn
)
{
    public readonly Quaternion Orientation => RawOrientation * ShakeTurn * Rotations.AboutAxis(Vector3.UnitZ, Roll);

    public readonly Vector3 Position => RawPosition + Vector3.Transform(Shake, RawOrientation);

    public static CameraState Blend(in CameraState from, in CameraState to, float amount) =>
        new(
            Vector3.Lerp(from.RawPosition, to.RawPosition, amount),
            Quaternion.Slerp(from.RawOrientation, to.RawOrientation, amount),
            float.Lerp(from.FieldOfView, to.FieldOfView, amount),
            float.Lerp(from.Roll, to.Roll, amount),
            Vector3.Lerp(from.Shake, to.Shake, amount),
            Quaternion.Slerp(from.ShakeTurn, to.ShakeTurn, amount)
        );
}

/// <summary>The stages in which a virtual camera computes its state.</summary>
public enum CameraStage
{
    Body,
    Aim,
    Noise,
    Finalize,
}

/// <summary>Works on a virtual camera after each of its stages. Put it on the camera's object.</summary>
public abstract class CameraExtension : Component
{
    /// <param name="deltaTime">Seconds since the camera's last frame; negative when it has just cut to a new place.</param>
    protected internal abstract void PostPipelineStageCallback(
        VirtualCamera camera,
        CameraStage stage,
        ref CameraState state,
        float deltaTime
    );
}

/// <summary>A part of a virtual camera that places or aims it.</summary>
public abstract class CameraBehavior : Component
{
    public abstract CameraStage Stage { get; }

    /// <param name="deltaTime">Seconds since the camera's last frame; negative when it has just cut to a new place, so that nothing may lag.</param>
    protected internal abstract void Apply(VirtualCamera camera, ref CameraState state, float deltaTime);
}
