namespace Engine.Rendering.Cameras;

/// <summary>Circles around its target at a distance that the player can change.</summary>
public sealed class OrbitalFollow : CameraBehavior
{
    public override CameraStage Stage => CameraStage.Body;

    /// <summary>Degrees around the target; 0 stands behind it.</summary>
    public OrbitAxis HorizontalAxis { get; set; } = new(0f, -180f, 180f, wraps: true);

    /// <summary>Degrees above the ground.</summary>
    public OrbitAxis VerticalAxis { get; set; } = new(12f, -5f, 70f);

    /// <summary>Factor for the radius.</summary>
    public OrbitAxis RadialAxis { get; set; } = new(1f, 0.5f, 2f);

    public float Radius { get; set; } = 6f;

    /// <summary>An offset from the target, in world space.</summary>
    public Vector3 TargetOffset { get; set; }

    /// <summary>The damping time in seconds.</summary>
    public float PositionDamping { get; set; } = 0.2f;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        if (camera.Tracked is not { } target)
            return;

        HorizontalAxis.Advance(deltaTime);
        VerticalAxis.Advance(deltaTime);
        RadialAxis.Advance(deltaTime);
        var turn = Rotations.FromEulerDegrees(VerticalAxis.Value, HorizontalAxis.Value, 0f);
        var wanted = target.Position + TargetOffset + Vector3.Transform(new Vector3(0f, 0f, -Radius * RadialAxis.Value), turn);
        var missing = wanted - state.RawPosition;
        state.RawPosition += Damping.Step(missing, camera.TargetMovement, new Vector3(PositionDamping), Quaternion.Identity, deltaTime);
    }
}
