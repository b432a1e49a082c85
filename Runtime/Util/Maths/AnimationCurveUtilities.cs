/*
 * Scales curves and reads their end keys through extension methods, without changing the curve
 * they are given.
 */
namespace Lattix.Util.Maths;

public static class AnimationCurveUtilities
{
    /// <summary>The same curve so many times as high.</summary>
    public static AnimationCurve MultipliedCurve(this AnimationCurve inputCurve, float amplitude)
    {
        // A factor this close to 1 gives back the same object, not a copy.
        if (MathF.Abs(amplitude - 1f) < 0.001f)
            return inputCurve;

        // Tangents are slopes, so they scale with the values: at 0.5, value 2 with tangent 3
        // becomes 1 with 1.5.
        return new AnimationCurve([
            .. inputCurve.Keys.Select(key => new CurveKey(
                key.Time,
                key.Value * amplitude,
                key.InTangent * amplitude,
                key.OutTangent * amplitude
            )),
        ]);
    }

    public static CurveKey FirstKey(this AnimationCurve curve) => curve.Keys[0];

    /// <summary>
    /// Needs at least one key, which is why Duration looks at the count first.
    /// </summary>
    public static CurveKey LastKey(this AnimationCurve curve) => curve.Keys[^1];

    /// <summary>The time of the last key; 0 without keys.</summary>
    public static float Duration(this AnimationCurve curve) => curve.Keys.Count > 0 ? curve.LastKey().Time : 0f;
}
