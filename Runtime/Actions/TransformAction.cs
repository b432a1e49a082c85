/*
 * Drives a Transform through ten channels: world position at 0 to 2, local scale at 3 to 5 and
 * world rotation at 6 to 9. The constructors flatten transforms or loose values into states and
 * hand them to ToChannels in the order of the curve's control points. ReadCurrent copies the
 * object's present state out in that same layout, and Update writes computed values back to the
 * object.
 */
namespace Lattix.Actions;

/// <summary>Moves, scales and turns an object at once. The states of other objects are read when the step is built.</summary>
public sealed class TransformAction : PropertyAction
{
    private readonly Transform transform;

    public TransformAction(Transform transform, float duration, Vector3 position, Vector3 scale, Quaternion rotation)
        : this(transform, duration, ToChannels(StateOf(transform), MakeState(position, scale, rotation)), updateFirstPoint: true) { }

    public TransformAction(Transform transform, float duration, Transform to)
        : this(transform, duration, ToChannels(StateOf(transform), StateOf(to)), updateFirstPoint: true) { }

    /// <summary>
    /// updateFirstPoint stays false, so the motion starts from the state of t1 and not from where
    /// the object is.
    /// </summary>
    public TransformAction(Transform transform, float duration, Transform t1, Transform t2)
        : this(transform, duration, ToChannels(StateOf(t1), StateOf(t2))) { }

    /// <summary>
    /// The state of c1 is the control point between the two ends.
    /// </summary>
    public TransformAction(Transform transform, float duration, Transform t1, Transform c1, Transform t2)
        : this(transform, duration, ToChannels(StateOf(t1), StateOf(c1), StateOf(t2))) { }

    public TransformAction(Transform transform, float duration, Transform t1, Transform c1, Transform c2, Transform t2)
        : this(transform, duration, ToChannels(StateOf(t1), StateOf(c1), StateOf(c2), StateOf(t2))) { }

    /// <param name="controlPoints">Ten channels: world position, local scale and world rotation.</param>
    /// <param name="updateFirstPoint">Starts from whatever state the object has by then.</param>
    public TransformAction(Transform transform, float duration, float[][] controlPoints, bool updateFirstPoint = false)
        : base(duration, controlPoints, updateFirstPoint ? OffsetType.FirstPointUnknown : OffsetType.Absolute) =>
        this.transform = transform;

    protected override void ReadCurrent(Span<float> values) => StateOf(transform).CopyTo(values);

    protected override void Update(float[] values)
    {
        transform.Position = new Vector3(values.AsSpan(0, 3));
        transform.LocalScale = new Vector3(values.AsSpan(3, 3));
        // Position and scale are written in any case; when the four values yield no rotation, the
        // object keeps the one it has.
        if (RotationAction.TryMakeRotation(values, 6, out var rotation))
            transform.Rotation = rotation;
    }

    private static float[] StateOf(Transform transform) => MakeState(transform.Position, transform.LocalScale, transform.Rotation);

    /// <summary>
    /// The order must match the offsets 0, 3 and 6 in Update, or values would land in the wrong
    /// property.
    /// </summary>
    private static float[] MakeState(Vector3 position, Vector3 scale, Quaternion rotation) =>
        [position.X, position.Y, position.Z, scale.X, scale.Y, scale.Z, rotation.X, rotation.Y, rotation.Z, rotation.W];
}

public static class TransformActionExtensions
{
    public static TransformAction AnimateTo(this Transform transform, float duration, Transform target) => new(transform, duration, target);
}
