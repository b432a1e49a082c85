/*
 * Plays an inner step along a bent time line. Each update advances the wrapper's own clock evenly,
 * turns it into a target time through the ease function, and feeds the inner step only the
 * difference from its own Elapsed. The duration is read from the inner step once, at construction,
 * so a group must be complete before it is eased.
 */
using System.Globalization;
using Lattix.Util.Maths;

namespace Lattix.Actions;

/// <summary>Runs a step with its time remapped by an ease function.</summary>
public sealed class DistortTimeAction(IAction action, DistortTimeAction.EaseFunction easeFunction) : DurationAction(action.Duration)
{
    /// <summary>Maps the share of the time that has passed to the share of the step to show.</summary>
    public delegate float EaseFunction(float t);

    /// <param name="controlPoints">The heights of a Bezier curve, rising from 0 to 1.</param>
    public static EaseFunction BezierEaseFunction(params float[] controlPoints)
    {
        if (controlPoints.Length < 2)
            throw new ArgumentException("A distort time action must have an order of at least 2");
        if (controlPoints[0] != 0f)
            throw new ArgumentException("The first element in a distort time action's control points must be 0");
        if (controlPoints[^1] != 1f)
            throw new ArgumentException("The last element in a distort time action's control points must be 1");
        // Control values that never fall give a curve that never falls, so the target time does
        // not run backwards. Equal neighbours are allowed.
        for (var i = 1; i < controlPoints.Length; i++)
        {
            if (controlPoints[i] < controlPoints[i - 1])
                throw new ArgumentException("The elements in a distort time action's control points must be monotonically increasing");
        }

        return t => BezierCurve.Evaluate(controlPoints, t);
    }

    public static EaseFunction PolynomialEaseFunction(float power)
    {
        // Negated so that NaN, which fails every comparison, is refused along with zero and
        // negative powers.
        if (!(power > 0f))
            throw new ArgumentException($"Bad power {power.ToString(CultureInfo.InvariantCulture)}; powers must be positive");

        return t => MathUtilities.TweenTime(t, power);
    }

    public override bool Update(float dt)
    {
        var isComplete = base.Update(dt);
        // With a duration of 2 and SlowStart, Elapsed 1 gives 2 * 0.21875 = 0.4375; an inner step
        // at 0.4 is then moved by 0.0375. A target at or behind the inner step leaves it where it
        // is.
        var delta = TargetTime() - action.Elapsed;
        if (delta > 0f)
            action.Update(delta);
        // Rounding or a custom ease function may leave the inner step short of its end, so it is
        // finished explicitly, even if its last Update already completed it.
        if (isComplete)
            action.Finish();
        return isComplete;
    }

    public override void Finish()
    {
        action.Finish();
        base.Finish();
    }

    public override void Rewind()
    {
        // Both clocks must go back together: an inner step left at its end would get no positive
        // delta on the next run.
        base.Rewind();
        action.Rewind();
    }

    private float TargetTime()
    {
        // An endless step cannot be eased.
        if (float.IsInfinity(Duration))
            return Elapsed;

        // A zero duration would divide 0 by 0. The target is then 0, and Finish alone brings the
        // inner step to its end.
        return Duration * easeFunction(Duration == 0f ? 1f : Elapsed / Duration);
    }
}

public static class DistortTimeExtensions
{
    private static readonly DistortTimeAction.EaseFunction SlowStart = DistortTimeAction.BezierEaseFunction(0f, 0.1f, 0.15f, 1f);
    private static readonly DistortTimeAction.EaseFunction SlowEnd = DistortTimeAction.BezierEaseFunction(0f, 0.85f, 0.9f, 1f);
    private static readonly DistortTimeAction.EaseFunction SlowEnds = DistortTimeAction.BezierEaseFunction(0f, 0.1f, 0.9f, 1f);

    public static DistortTimeAction Ease(this DurationAction action, DistortTimeAction.EaseFunction function) => new(action, function);

    public static DistortTimeAction EaseIn(this DurationAction action) => action.Ease(SlowStart);

    public static DistortTimeAction EaseOut(this DurationAction action) => action.Ease(SlowEnd);

    public static DistortTimeAction EaseInEaseOut(this DurationAction action) => action.Ease(SlowEnds);

    public static DistortTimeAction EasePolynomial(this DurationAction action, float power) =>
        action.Ease(DistortTimeAction.PolynomialEaseFunction(power));
}
