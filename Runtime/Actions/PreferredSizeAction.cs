/*
 * Animates the preferred width and height of a LayoutElement as two channels. Absolute points are
 * used as given; for an unknown start or a relative change, PropertyAction first calls ReadCurrent
 * and adjusts the points. Update then writes both sizes.
 */
using Engine.UI.Layout;

namespace Lattix.Actions;

/// <summary>Changes how much room an element asks of its layout.</summary>
public sealed class PreferredSizeAction : PropertyAction
{
    private readonly LayoutElement sizable;

    public PreferredSizeAction(LayoutElement sizable, float duration, Vector2 start, Vector2 end)
        : this(sizable, duration, ToChannels(start, end)) { }

    /// <summary>Starts from the preferred size at the time the step begins.</summary>
    public PreferredSizeAction(LayoutElement sizable, float duration, Vector2 end)
        : this(sizable, duration, ToChannels(Vector2.Zero, end), OffsetType.FirstPointUnknown) { }

    public PreferredSizeAction(LayoutElement sizable, float duration, Vector2 start, Vector2 middle, Vector2 end)
        : this(sizable, duration, ToChannels(start, middle, end)) { }

    /// <param name="controlPoints">Two channels: width and height.</param>
    public PreferredSizeAction(LayoutElement sizable, float duration, float[][] controlPoints, OffsetType offsetType = OffsetType.Absolute)
        : base(duration, controlPoints, offsetType) => this.sizable = sizable;

    /// <summary>
    /// Adds to the size found when the step begins instead of scaling it: an element preferring 100
    /// by 40 with an endOffset of (20, -10) ends at 120 by 30.
    /// </summary>
    public static PreferredSizeAction CreateRelativeResize(LayoutElement element, float duration, Vector2 endOffset) =>
        new(element, duration, ToChannels(Vector2.Zero, endOffset), OffsetType.Relative);

    /// <summary>
    /// The starting size is added to each of the three points, so to come back to it after a swell,
    /// pass a zero endOffset.
    /// </summary>
    public static PreferredSizeAction CreateRelativeResize(LayoutElement element, float duration, Vector2 midOffset, Vector2 endOffset) =>
        new(element, duration, ToChannels(Vector2.Zero, midOffset, endOffset), OffsetType.Relative);

    /// <summary>
    /// Width must stay in channel 0 and height in channel 1, the order Update writes them in, or a
    /// start read here would swap the two.
    /// </summary>
    protected override void ReadCurrent(Span<float> values) => (values[0], values[1]) = (sizable.PreferredWidth, sizable.PreferredHeight);

    protected override void Update(float[] values) => (sizable.PreferredWidth, sizable.PreferredHeight) = (values[0], values[1]);
}

public static class PreferredSizeActionExtensions
{
    public static PreferredSizeAction ResizeTo(this LayoutElement transform, float duration, Vector2 finalSize) =>
        new(transform, duration, finalSize);

    public static PreferredSizeAction ResizeBy(this LayoutElement transform, float duration, Vector2 offset) =>
        PreferredSizeAction.CreateRelativeResize(transform, duration, offset);
}
