namespace Engine.Rendering.Cameras;

/// <summary>One axis of an orbiting camera that the player controls.</summary>
public sealed class OrbitAxis(float value, float min, float max, bool wraps = false) : ICopiedWithObject
{
    private float current = value;
    private bool isRecentering;

    public float Value
    {
        get => current;
        set
        {
            isRecentering = false;
            current = wraps ? Wrap(value) : Math.Clamp(value, min, max);
        }
    }

    /// <summary>The value that <see cref="Recenter"/> returns to.</summary>
    public float Center { get; set; } = value;

    public float RecenterSeconds { get; set; } = 0.5f;

    /// <summary>Glides back to the centre, unless a new value comes in between.</summary>
    public void Recenter() => isRecentering = true;

    internal void Advance(float deltaTime)
    {
        if (!isRecentering)
            return;

        var missing = Center - current;
        if (wraps)
            missing -= (max - min) * MathF.Round(missing / (max - min));
        var next = current + (missing * Damping.Share(RecenterSeconds, deltaTime));
        current = wraps ? Wrap(next) : next;
        isRecentering = MathF.Abs(missing) > (max - min) * 1e-4f;
    }

    object ICopiedWithObject.CopyFor(Func<object?, object?> translate) =>
        new OrbitAxis(current, min, max, wraps) { Center = Center, RecenterSeconds = RecenterSeconds };

    private float Wrap(float angle) => angle - ((max - min) * MathF.Floor((angle - min) / (max - min)));
}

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
        state.RawPosition = Vector3.Lerp(state.RawPosition, wanted, Damping.Share(PositionDamping, deltaTime));
    }
}
