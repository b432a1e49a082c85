namespace Engine.Rendering.Cameras;

/// <summary>Moves a virtual camera, without turning it, so that its target keeps a place in the picture and a distance.</summary>
public sealed class PositionComposer : CameraBehavior
{
    public override CameraStage Stage => CameraStage.Body;

    public float CameraDistance { get; set; } = 10f;

    /// <summary>An offset from the target, in its local space.</summary>
    public Vector3 TargetOffset { get; set; }

    /// <summary>Where the target shows: 0 is the middle, 0.5 the right or upper edge.</summary>
    public Vector2 ScreenPosition { get; set; }

    /// <summary>The damping times in seconds along x, y and z.</summary>
    public Vector3 Damping { get; set; } = new(0.3f);

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.Tracked is not { } target)
            return;

        var rotation = camera.Transform.Rotation;
        var height = 2f * CameraDistance * MathF.Tan(state.FieldOfView * MathF.PI / 360f);
        var aspect = World.Rendering.MainCamera?.Aspect ?? (16f / 9f);
        var place = new Vector3(ScreenPosition.X * height * aspect, ScreenPosition.Y * height, CameraDistance);
        var point = target.Position + Vector3.Transform(TargetOffset, target.Rotation);
        var missing = point - Vector3.Transform(place, rotation) - state.RawPosition;
        state.RawPosition += Cameras.Damping.Step(missing, camera.TargetMovement, Damping, rotation, deltaTime);
    }
}
