/*
 * Computes a point on a one-dimensional Bezier curve as a weighted sum of its control values. One
 * to three values use written-out formulas; longer arrays go to a general binomial sum.
 */
using Lattix.Util.Maths;

namespace Lattix.Actions;

internal static class BezierCurve
{
    /// <summary>The height at <paramref name="t"/> (0 to 1) of the curve with these control values.</summary>
    public static float Evaluate(ReadOnlySpan<float> values, float t)
    {
        var u = 1f - t;
        return values.Length switch
        {
            1 => values[0],
            2 => values[0] + ((values[1] - values[0]) * t),
            3 => (u * u * values[0]) + (2f * u * t * values[1]) + (t * t * values[2]),
            _ => EvaluateHigher(values, t, u),
        };
    }

    private static float EvaluateHigher(ReadOnlySpan<float> values, float t, float u)
    {
        var order = values.Length - 1;
        var sum = 0.0;
        // Math.Pow(0, 0) is 1, so the end terms survive: t = 0 gives the first value and t = 1 the
        // last.
        for (var i = 0; i <= order; i++)
            sum += MathUtilities.Binomial(order, i) * Math.Pow(u, order - i) * Math.Pow(t, i) * values[i];
        return (float)sum;
    }
}
