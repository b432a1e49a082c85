namespace Lattix.Actions;

/// <summary>
/// Moves numbers along Bezier curves and hands them on in every frame. Each channel of control values is a curve of its own.
/// </summary>
public abstract class BezierAction : DurationAction
{
    private readonly float[] outputValues;
    private bool firstUpdate = true;

    /// <param name="controlPoints">Channel by channel; used as they are, and a step may change them when it begins.</param>
    protected BezierAction(float duration, float[][] controlPoints)
        : base(duration)
    {
        if (controlPoints.Length == 0)
            throw new ArgumentException("Bezier actions must have at least one array to animate over.");
        if (controlPoints.Any(channel => channel.Length == 0))
            throw new ArgumentException("Bezier action control arrays must have at least one value.");

        ControlPoints = controlPoints;
        outputValues = new float[controlPoints.Length];
    }

    /// <summary>What the control values are measured from.</summary>
    public enum OffsetType
    {
        Absolute = 0,

        /// <summary>The first control values are replaced by the current values when the step begins.</summary>
        FirstPointUnknown = 1,

        /// <summary>The current values are added to all control values when the step begins.</summary>
        Relative = 2,
    }

    protected float[][] ControlPoints { get; }

    public sealed override bool Update(float dt)
    {
        var isComplete = base.Update(dt);
        if (firstUpdate)
        {
            firstUpdate = false;
            PrepareForFirstUpdate();
        }

        var progress = Duration == 0f ? 1f : Elapsed / Duration;
        for (var i = 0; i < outputValues.Length; i++)
            outputValues[i] = BezierCurve.Evaluate(ControlPoints[i], progress);
        Update(outputValues);
        return isComplete;
    }

    public override void Finish()
    {
        base.Finish();
        Update(0f);
    }

    public override void Rewind()
    {
        base.Rewind();
        firstUpdate = true;
    }

    /// <summary>Turns points into channels: one for each of their parts.</summary>
    protected static float[][] ToChannels(params ReadOnlySpan<float[]> points)
    {
        var channels = new float[points[0].Length][];
        for (var channel = 0; channel < channels.Length; channel++)
        {
            channels[channel] = new float[points.Length];
            for (var i = 0; i < points.Length; i++)
                channels[channel][i] = points[i][channel];
        }

        return channels;
    }

    protected static float[][] ToChannels(params ReadOnlySpan<Vector3> points)
    {
        var channels = new[] { new float[points.Length], new float[points.Length], new float[points.Length] };
        for (var i = 0; i < points.Length; i++)
            (channels[0][i], channels[1][i], channels[2][i]) = (points[i].X, points[i].Y, points[i].Z);
        return channels;
    }

    protected static float[][] ToChannels(params ReadOnlySpan<Vector2> points)
    {
        var channels = new[] { new float[points.Length], new float[points.Length] };
        for (var i = 0; i < points.Length; i++)
            (channels[0][i], channels[1][i]) = (points[i].X, points[i].Y);
        return channels;
    }

    /// <summary>Reads the starting values, after the steps queued before this one have finished.</summary>
    protected virtual void PrepareForFirstUpdate() { }

    /// <param name="values">One for each channel; the same array every time.</param>
    protected abstract void Update(float[] values);
}

/// <summary>Hands the numbers to a delegate.</summary>
public sealed class RunnableBezierAction(float duration, Action<float[]> updater, params float[][] controlPoints)
    : BezierAction(duration, controlPoints)
{
    protected override void Update(float[] values) => updater(values);
}
