/*
 * Builds sliders that write directly to the transform of the car model handed over by
 * GarageCarScreen. AddAxes splits a vector into three sliders, each of which reads the vector,
 * replaces one element and writes it back. Rotation takes a detour through the degrees field,
 * because the angles read from a transform need not be the ones that were set.
 */
namespace PDLX.DesignConsole.Cars;

/// <summary>Moves, turns and scales the car model in the main menu.</summary>
public sealed class DesignConsoleGarageVehicleTransformScreen() : GarageCarScreen("Garage Vehicle Transform")
{
    private const float MinScale = 0.1f;
    private const float MaxScale = 3f;
    private const int AngleDecimals = 3;
    /// <summary>
    /// Limit for the dot product of two unit quaternions, where 1 means the same rotation. This
    /// value allows a difference of about 0.16 degrees.
    /// </summary>
    private const float SameRotation = 0.999999f;

    private static readonly Vector3 MaxOffsetMeters = new(10f, 5f, 10f);
    private static readonly Vector3 MaxDegrees = new(180f);

    /// <summary>The angles as they were last set. Read back from a rotation, a pitch beyond 90 degrees would flip the other two.</summary>
    private Vector3 degrees;

    protected override void Build(SceneObject car)
    {
        var place = car.Transform;
        AddButton("Reset Transform", () => ResetTransform(place));
        AddSection("<b>Position</b>");
        AddAxes("Position", -MaxOffsetMeters, MaxOffsetMeters, () => place.LocalPosition, position => place.LocalPosition = position);
        AddSection("<b>Rotation</b>");
        AddAxes("Rotation", -MaxDegrees, MaxDegrees, () => ReadDegrees(place), angles => place.LocalEulerAngles = degrees = angles);
        AddSection("<b>Scale</b>");
        // Shows only the X scale but writes all three axes, so moving it evens out scales that
        // were set individually.
        AddSlider("Uniform Scale", MinScale, MaxScale, () => place.LocalScale.X, scale => place.LocalScale = new Vector3(scale));
        AddSection("Individual Scale:");
        AddAxes("Scale", new Vector3(MinScale), new Vector3(MaxScale), () => place.LocalScale, scale => place.LocalScale = scale);
    }

    /// <summary>
    /// The remembered degrees can stay as they are: once they no longer match the rotation,
    /// ReadDegrees goes by the transform.
    /// </summary>
    private static void ResetTransform(Transform place)
    {
        place.LocalPosition = Displayer?.RestPosition ?? Vector3.Zero;
        place.LocalRotation = Quaternion.Identity;
        place.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Returns the remembered angles while they still describe the current rotation, and otherwise
    /// converts the transform's own. The absolute value is needed because a quaternion and its
    /// negative are the same rotation.
    /// </summary>
    private Vector3 ReadDegrees(Transform place)
    {
        if (MathF.Abs(Quaternion.Dot(place.LocalRotation, Rotations.FromEulerDegrees(degrees))) > SameRotation)
            return degrees;

        var angles = place.LocalEulerAngles;
        return new Vector3(Signed(angles.X), Signed(angles.Y), Signed(angles.Z));

        // Brings angles above 180 into the sliders' signed range: 350 becomes -10, while 180 stays
        // 180.
        static float Signed(float angle) => MathF.Round(angle > 180f ? angle - 360f : angle, AngleDecimals);
    }

    private void AddAxes(string label, Vector3 min, Vector3 max, Func<Vector3> get, Action<Vector3> set)
    {
        // The vector is read again at the moment of writing, so the other two axes keep their
        // current values.
        foreach (var (axis, name) in "XYZ".Index())
            AddSlider($"{label} {name}", min[axis], max[axis], () => get()[axis], value => set(get().WithElement(axis, value)));
    }
}
