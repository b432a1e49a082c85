/*
 * Bends the passing of time along a tuning curve, so that a run can be quicker or slower in parts
 * and still end on time. The curve is picked once at construction, and WarpTime then maps each
 * moment through it.
 */
using Lattix.Util.Collections;
using PDLX.Gameplay.Tuning;

namespace PDLX.Gameplay.Opponents;

/// <summary>Warps the time between a start and an end, which both stay fixed.</summary>
/// <param name="targetTime">Seconds from start to end.</param>
public sealed class TimeWarper(RaceTuningData tuningData, TimeWarping warpType, float targetTime)
{
    /// <summary>
    /// A random curve is drawn only here, so it stays the same for the whole run.
    /// </summary>
    private readonly AnimationCurve curve = warpType switch
    {
        TimeWarping.Normal => tuningData.TimedBotTimeWarpCurve_Normal,
        TimeWarping.FastStartSlowEnd => tuningData.TimedBotTimeWarpCurve_FastStartSlowEnd,
        TimeWarping.SlowStartFastEnd => tuningData.TimedBotTimeWarpCurve_SlowStartFastEnd,
        TimeWarping.FastStartFastEnd => tuningData.TimedBotTimeWarpCurve_FastStartFastEnd,
        TimeWarping.SlowStartSlowEnd => tuningData.TimedBotTimeWarpCurve_SlowStartSlowEnd,
        TimeWarping.RandomFromList => tuningData.TimedBotTimeWarpCurve_RandomList.RandomElement()
            ?? throw new InvalidOperationException("There is no curve to choose from."),
        _ => throw new ArgumentOutOfRangeException(nameof(warpType), warpType, "There is no curve for this."),
    };

    /// <summary>
    /// With a target of 10, a real time of 4 reads the curve at 0.4; a value of 0.5 there gives 5.
    /// From the target on, time passes unwarped. A target of 0 never reaches the division.
    /// </summary>
    public float WarpTime(float realTime) =>
        realTime <= 0f || realTime >= targetTime ? realTime : curve.Evaluate(realTime / targetTime) * targetTime;
}
