namespace Engine.Maths;

/// <param name="InTangent">Slope on the way to the key.</param>
/// <param name="OutTangent">Slope on the way out of it.</param>
public readonly record struct CurveKey(float Time, float Value, float InTangent = 0f, float OutTangent = 0f);

/// <summary>A smooth line through keys in order of time; before the first and after the last key it stays level.</summary>
public sealed class AnimationCurve(params CurveKey[] keys)
{
    private readonly CurveKey[] keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => keys;

    public float Duration => keys.Length == 0 ? 0f : keys[^1].Time;

    public static AnimationCurve Constant(float value) => new(new CurveKey(0f, value));

    /// <summary>Straight lines from point to point.</summary>
    public static AnimationCurve Linear(params (float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = i > 0 ? Slope(points[i - 1], points[i]) : 0f;
            var after = i < points.Length - 1 ? Slope(points[i], points[i + 1]) : 0f;
            keys[i] = new CurveKey(points[i].Time, points[i].Value, i > 0 ? before : after, i < points.Length - 1 ? after : before);
        }

        return new AnimationCurve(keys);

        static float Slope((float Time, float Value) from, (float Time, float Value) to) =>
            to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0f;
    }

    /// <summary>A curve that starts and ends with zero slope.</summary>
    public static AnimationCurve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new(new CurveKey(startTime, startValue), new CurveKey(endTime, endValue));

    /// <summary>A smooth line through points that never overshoots between them.</summary>
    public static AnimationCurve Smooth(params (float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var tangent = i > 0 && i < points.Length - 1 ? MonotoneTangent(points[i - 1], points[i], points[i + 1]) : 0f;
            keys[i] = new CurveKey(points[i].Time, points[i].Value, tangent, tangent);
        }

        if (points.Length > 1)
        {
            var first = (points[1].Value - points[0].Value) / (points[1].Time - points[0].Time);
            var last = (points[^1].Value - points[^2].Value) / (points[^1].Time - points[^2].Time);
            keys[0] = keys[0] with { OutTangent = first };
            keys[^1] = keys[^1] with { InTangent = last };
        }

        return new AnimationCurve(keys);
    }

    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0f;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;

        var next = 1;
        while (keys[next].Time < time)
            next++;
        return Between(keys[next - 1], keys[next], time);
    }

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (((2f * t3) - (3f * t2) + 1f) * from.Value)
            + ((t3 - (2f * t2) + t) * length * from.OutTangent)
            + (((3f * t2) - (2f * t3)) * to.Value)
            + ((t3 - t2) * length * to.InTangent);
    }

    /// <summary>The harmonic mean of both slopes, and level at a peak: the line then stays between its points.</summary>
    private static float MonotoneTangent((float Time, float Value) a, (float Time, float Value) b, (float Time, float Value) c)
    {
        var (before, after) = (b.Time - a.Time, c.Time - b.Time);
        var (slopeIn, slopeOut) = ((b.Value - a.Value) / before, (c.Value - b.Value) / after);
        if (slopeIn * slopeOut <= 0f)
            return 0f;

        var (weightIn, weightOut) = ((2f * after) + before, after + (2f * before));
        return (weightIn + weightOut) / ((weightIn / slopeIn) + (weightOut / slopeOut));
    }
}
