namespace PDLX.Kit.Motion;

/// <summary>Turns its object about its own axes at a constant rate.</summary>
public sealed class RotateOverTime : Component
{
    /// <summary>Degrees per second about x, y and z.</summary>
    public Vector3 Speed { get; set; } = new(0f, 0f, -90f);

    protected override void Update() =>
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Rotations.FromEulerDegrees(Speed * Clock.DeltaTime));
}
