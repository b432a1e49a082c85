namespace Lattix.Actions;

/// <summary>Animates a readable property, so that the animation can start from, or end at, its current value.</summary>
public abstract class PropertyAction(float duration, float[][] controlPoints, BezierAction.OffsetType offsetType)
    : BezierAction(duration, controlPoints)
{
    /// <summary>When set, the animation ends at the value that the property had when the step began.</summary>
    protected bool ResetsLastPoint { get; init; }

    protected override void PrepareForFirstUpdate()
    {
        if (offsetType == OffsetType.Absolute && !ResetsLastPoint)
            return;

        Span<float> current = stackalloc float[ControlPoints.Length];
        ReadCurrent(current);
        for (var i = 0; i < current.Length; i++)
            Place(ControlPoints[i], current[i]);
    }

    /// <summary>Gives the property's value, channel by channel.</summary>
    protected abstract void ReadCurrent(Span<float> values);

    private void Place(float[] channel, float current)
    {
        if (offsetType == OffsetType.Relative)
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] += current;
            return;
        }

        if (offsetType == OffsetType.FirstPointUnknown)
            channel[0] = current;
        if (ResetsLastPoint)
            channel[^1] = current;
    }
}
