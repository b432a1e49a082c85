/*
 * Animates a transform's position in world or local space over three channels. The constructors
 * and factories turn vectors into channels and choose an offset type, by which PropertyAction
 * keeps the points, replaces the first one or shifts them all when the step begins. ReadCurrent
 * supplies the position for that and Update writes the results, both in the space chosen at
 * construction.
 */
namespace Lattix.Actions;

/// <summary>Moves an object through space.</summary>
public sealed class MoveAction : PropertyAction
{
    private readonly Transform movable;
    /// <summary>
    /// Chooses the space for reading and writing alike. Were the two to differ, a start or offset
    /// taken in one space would be applied in the other and the object would jump.
    /// </summary>
    private readonly bool localTransform;

    public MoveAction(Transform movable, float duration, Vector3 start, Vector3 end, bool useLocalCoordinates = false)
        : this(movable, duration, ToChannels(start, end), OffsetType.Absolute, useLocalCoordinates) { }

    /// <summary>Starts from the position at the time the step begins.</summary>
    public MoveAction(Transform movable, float duration, Vector3 end, bool useLocalCoordinates = false)
        : this(movable, duration, ToChannels(Vector3.Zero, end), OffsetType.FirstPointUnknown, useLocalCoordinates) { }

    public MoveAction(Transform movable, float duration, Vector3 start, Vector3 middle, Vector3 end, bool useLocalCoordinates = false)
        : this(movable, duration, ToChannels(start, middle, end), OffsetType.Absolute, useLocalCoordinates) { }

    /// <param name="controlPoints">Three channels: x, y and z.</param>
    public MoveAction(
        Transform movable,
        float duration,
        float[][] controlPoints,
        OffsetType offsetType = OffsetType.Absolute,
        bool useLocalCoordinates = false
    )
        : base(duration, controlPoints, offsetType)
    {
        this.movable = movable;
        localTransform = useLocalCoordinates;
    }

    /// <summary>
    /// The offset is added to the position found when the step begins, so it runs along the
    /// parent's axes with useLocalCoordinates and along the world's without.
    /// </summary>
    public static MoveAction CreateRelativeMovement(
        Transform movable,
        float duration,
        Vector3 endOffset,
        bool useLocalCoordinates = false
    ) => new(movable, duration, ToChannels(Vector3.Zero, endOffset), OffsetType.Relative, useLocalCoordinates);

    /// <summary>
    /// Both offsets are measured from the start. From (1, 0, 0), a midOffset of (0, 2, 0) and an
    /// endOffset of (4, 0, 0) give the points (1, 2, 0) and (5, 0, 0).
    /// </summary>
    public static MoveAction CreateRelativeMovement(
        Transform movable,
        float duration,
        Vector3 midOffset,
        Vector3 endOffset,
        bool useLocalCoordinates = false
    ) => new(movable, duration, ToChannels(Vector3.Zero, midOffset, endOffset), OffsetType.Relative, useLocalCoordinates);

    protected override void ReadCurrent(Span<float> values) => (localTransform ? movable.LocalPosition : movable.Position).CopyTo(values);

    protected override void Update(float[] values)
    {
        if (localTransform)
            movable.LocalPosition = new Vector3(values);
        else
            movable.Position = new Vector3(values);
    }
}

public static class MoveActionExtensions
{
    public static MoveAction MoveTo(this Transform transform, float duration, Vector3 finalPos, bool useLocalCoordinates = false) =>
        new(transform, duration, finalPos, useLocalCoordinates);

    public static MoveAction MoveBy(this Transform transform, float duration, Vector3 offset, bool useLocalCoordinates = false) =>
        MoveAction.CreateRelativeMovement(transform, duration, offset, useLocalCoordinates);
}
