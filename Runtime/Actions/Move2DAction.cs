/*
 * Animates the anchored position of a RectTransform over an x and a y channel. The constructors
 * and factories differ only in the points and the offset type they pass on. From that type
 * PropertyAction decides whether ReadCurrent is needed when the step begins, and Update then
 * writes each pair of values back.
 */
using Engine.UI;

namespace Lattix.Actions;

/// <summary>Moves a UI rectangle against its anchor.</summary>
public sealed class Move2DAction : PropertyAction
{
    private readonly RectTransform movable;

    public Move2DAction(RectTransform movable, float duration, Vector2 start, Vector2 end)
        : this(movable, duration, ToChannels(start, end)) { }

    /// <summary>Starts from the position at the time the step begins.</summary>
    public Move2DAction(RectTransform movable, float duration, Vector2 end)
        : this(movable, duration, ToChannels(Vector2.Zero, end), OffsetType.FirstPointUnknown) { }

    public Move2DAction(RectTransform movable, float duration, Vector2 start, Vector2 middle, Vector2 end)
        : this(movable, duration, ToChannels(start, middle, end)) { }

    /// <param name="controlPoints">Two channels: x and y.</param>
    public Move2DAction(RectTransform movable, float duration, float[][] controlPoints, OffsetType offsetType = OffsetType.Absolute)
        : base(duration, controlPoints, offsetType) => this.movable = movable;

    /// <summary>
    /// The zero first point stands for wherever the rectangle is when the step begins, since that
    /// position is added to each point. From (10, 5) an offset of (20, 0) gives a path from (10, 5)
    /// to (30, 5).
    /// </summary>
    public static Move2DAction CreateRelativeMovement(RectTransform movable, float duration, Vector2 endOffset) =>
        new(movable, duration, ToChannels(Vector2.Zero, endOffset), OffsetType.Relative);

    /// <summary>
    /// Both offsets count from the starting position; endOffset is not added to midOffset.
    /// </summary>
    public static Move2DAction CreateRelativeMovement(RectTransform movable, float duration, Vector2 midOffset, Vector2 endOffset) =>
        new(movable, duration, ToChannels(Vector2.Zero, midOffset, endOffset), OffsetType.Relative);

    protected override void ReadCurrent(Span<float> values) => movable.AnchoredPosition.CopyTo(values);

    protected override void Update(float[] values) => movable.AnchoredPosition = new Vector2(values);
}

public static class Move2DActionExtensions
{
    public static Move2DAction MoveTo(this RectTransform transform, float duration, Vector2 finalPos) => new(transform, duration, finalPos);

    public static Move2DAction MoveBy(this RectTransform transform, float duration, Vector2 offset) =>
        Move2DAction.CreateRelativeMovement(transform, duration, offset);
}
