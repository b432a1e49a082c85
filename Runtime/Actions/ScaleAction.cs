/*
 * Animates a transform's local scale, with a channel for each axis or a single one shared by all.
 * PropertyAction calls ReadCurrent when the start is unknown or the points are relative, and
 * Update turns the values back into a vector.
 */
namespace Lattix.Actions;

/// <summary>Grows and shrinks an object.</summary>
public sealed class ScaleAction : PropertyAction
{
    private readonly Transform scalable;

    public ScaleAction(Transform scalable, float duration, Vector3 start, Vector3 end)
        : this(scalable, duration, ToChannels(start, end)) { }

    /// <summary>Starts from the scale at the time the step begins.</summary>
    public ScaleAction(Transform scalable, float duration, Vector3 end)
        : this(scalable, duration, ToChannels(Vector3.Zero, end), OffsetType.FirstPointUnknown) { }

    public ScaleAction(Transform scalable, float duration, Vector3 start, Vector3 middle, Vector3 end)
        : this(scalable, duration, ToChannels(start, middle, end)) { }

    /// <param name="controlPoints">Three channels, or one for all directions.</param>
    public ScaleAction(Transform scalable, float duration, float[][] controlPoints, OffsetType offsetType = OffsetType.Absolute)
        : base(duration, controlPoints, offsetType) => this.scalable = scalable;

    /// <summary>
    /// Offsets are added, not multiplied: a scale of (2, 2, 2) with an endOffset of (1, 1, 1) ends
    /// at (3, 3, 3).
    /// </summary>
    public static ScaleAction CreateRelativeScalement(Transform scalable, float duration, Vector3 endOffset) =>
        new(scalable, duration, ToChannels(Vector3.Zero, endOffset), OffsetType.Relative);

    public static ScaleAction CreateRelativeScalement(Transform scalable, float duration, Vector3 midOffset, Vector3 endOffset) =>
        new(scalable, duration, ToChannels(Vector3.Zero, midOffset, endOffset), OffsetType.Relative);

    protected override void ReadCurrent(Span<float> values)
    {
        // With a single channel the x scale stands for all axes. An object at (1, 2, 3) with an
        // unknown start therefore begins from 1 on each axis, losing its uneven proportions.
        if (values.Length < 3)
            values[0] = scalable.LocalScale.X;
        else
            scalable.LocalScale.CopyTo(values);
    }

    /// <summary>
    /// The length test must match the one in ReadCurrent; the one-number constructor spreads the
    /// value over x, y and z.
    /// </summary>
    protected override void Update(float[] values) =>
        scalable.LocalScale = values.Length < 3 ? new Vector3(values[0]) : new Vector3(values);
}

public static class ScaleActionExtensions
{
    public static ScaleAction ScaleTo(this Transform transform, float duration, Vector3 finalScale) => new(transform, duration, finalScale);
}
