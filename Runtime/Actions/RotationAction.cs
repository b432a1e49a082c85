namespace Lattix.Actions;

/// <summary>
/// Rotates an object by interpolating quaternions, which does not always take the shorter arc. Queue a full turn in several steps.
/// </summary>
public sealed class RotationAction : PropertyAction
{
    private readonly Transform rotatable;
    private readonly bool localTransform;
    private readonly bool isOffset;

    /// <summary>Turns about the z axis, in degrees.</summary>
    public RotationAction(Transform rotatable, float duration, float startAngle, float endAngle)
        : this(rotatable, duration, AboutZ(startAngle), AboutZ(endAngle), useLocalCoordinates: false) { }

    public RotationAction(Transform rotatable, float duration, Quaternion start, Quaternion end, bool useLocalCoordinates)
        : this(rotatable, duration, [start, end], OffsetType.Absolute, useLocalCoordinates) { }

    /// <summary>Turns about the z axis to an angle in degrees, from whatever rotation the object has by then.</summary>
    public RotationAction(Transform rotatable, float duration, float endAngle)
        : this(rotatable, duration, AboutZ(endAngle), useLocalCoordinates: false) { }

    /// <summary>Starts from the rotation at the time the step begins.</summary>
    public RotationAction(Transform rotatable, float duration, Quaternion end, bool useLocalCoordinates)
        : this(rotatable, duration, [Quaternion.Identity, end], OffsetType.FirstPointUnknown, useLocalCoordinates) { }

    public RotationAction(Transform rotatable, float duration, Quaternion[] controlPoints, OffsetType offsetType, bool useLocalCoordinates)
        : base(duration, MakeControlPoints(controlPoints), offsetType)
    {
        this.rotatable = rotatable;
        localTransform = useLocalCoordinates;
        isOffset = offsetType == OffsetType.Relative;
    }

    private Quaternion Current
    {
        get => localTransform ? rotatable.LocalRotation : rotatable.Rotation;
        set
        {
            if (localTransform)
                rotatable.LocalRotation = value;
            else
                rotatable.Rotation = value;
        }
    }

    /// <summary>Turns about the object's own z axis, in degrees.</summary>
    public static RotationAction CreateRelativeRotation(Transform rotatable, float duration, float angleOffset) =>
        CreateRelativeRotation(rotatable, duration, AboutZ(angleOffset), useLocalCoordinates: true);

    public static RotationAction CreateRelativeRotation(Transform rotatable, float duration, Quaternion offset, bool useLocalCoordinates) =>
        new(rotatable, duration, [Quaternion.Identity, offset], OffsetType.Relative, useLocalCoordinates);

    /// <summary>Four channels: x, y, z and w.</summary>
    public static float[][] MakeControlPoints(params Quaternion[] rotations) =>
        [.. Enumerable.Range(0, 4).Select(part => Array.ConvertAll(rotations, rotation => rotation[part]))];

    /// <summary>Writes the rotation that four numbers from index <paramref name="first"/> on stand for; false when they are none.</summary>
    internal static bool TryMakeRotation(float[] values, int first, out Quaternion rotation)
    {
        var mixed = new Quaternion(values[first], values[first + 1], values[first + 2], values[first + 3]);
        rotation = Quaternion.Normalize(mixed);
        return mixed.LengthSquared() > 1e-8f;
    }

    protected override void PrepareForFirstUpdate()
    {
        if (!isOffset)
        {
            base.PrepareForFirstUpdate();
            return;
        }

        var current = Current;
        for (var i = 0; i < ControlPoints[0].Length; i++)
        {
            var offset = new Quaternion(ControlPoints[0][i], ControlPoints[1][i], ControlPoints[2][i], ControlPoints[3][i]);
            var rotation = offset * current;
            for (var part = 0; part < 4; part++)
                ControlPoints[part][i] = rotation[part];
        }
    }

    protected override void ReadCurrent(Span<float> values)
    {
        var current = Current;
        for (var part = 0; part < 4; part++)
            values[part] = current[part];
    }

    protected override void Update(float[] values)
    {
        // Halfway between opposite quaternions the rotation is undefined; keep the last one.
        if (TryMakeRotation(values, 0, out var rotation))
            Current = rotation;
    }

    private static Quaternion AboutZ(float degrees) => Rotations.AboutAxis(Vector3.UnitZ, degrees);
}

public static class RotationActionExtensions
{
    public static RotationAction RotateTo(this Transform transform, float duration, Quaternion target, bool useLocalCoordinates = false) =>
        new(transform, duration, target, useLocalCoordinates);

    public static RotationAction RotateBy(this Transform transform, float duration, Quaternion amount, bool useLocalCoordinates = false) =>
        RotationAction.CreateRelativeRotation(transform, duration, amount, useLocalCoordinates);
}
