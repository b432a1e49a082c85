namespace PDLX.Gameplay.Timing;

/// <summary>Three windows, each inside the one before, that a value is graded against: engine speeds or launch angles.</summary>
public sealed class QTEWindowRange(
    float windowStart,
    float goodWindowStart,
    float perfectWindowStart,
    float perfectWindowEnd,
    float goodWindowEnd,
    float windowEnd
)
{
    /// <summary>An inner window that is too wide ends where the outer one does.</summary>
    public QTEWindowRange(float center, QTEDifficulty difficulty)
        : this(
            center - (difficulty.Window / 2f),
            center - (Math.Min(difficulty.GoodWindow, difficulty.Window) / 2f),
            center - (Math.Min(difficulty.PerfectWindow, Math.Min(difficulty.GoodWindow, difficulty.Window)) / 2f),
            center + (Math.Min(difficulty.PerfectWindow, Math.Min(difficulty.GoodWindow, difficulty.Window)) / 2f),
            center + (Math.Min(difficulty.GoodWindow, difficulty.Window) / 2f),
            center + (difficulty.Window / 2f)
        ) { }

    public float WindowStart { get; } = windowStart;

    public float GoodWindowStart { get; } = goodWindowStart;

    public float PerfectWindowStart { get; } = perfectWindowStart;

    public float PerfectWindowEnd { get; } = perfectWindowEnd;

    public float GoodWindowEnd { get; } = goodWindowEnd;

    public float WindowEnd { get; } = windowEnd;

    /// <summary>The accuracy of a good value rises from 0 at the edge of the good window to 1 at the perfect one.</summary>
    public (QTEResult Result, float Accuracy) GetResult(float value)
    {
        if (value < WindowStart || value > WindowEnd)
            return (QTEResult.Missed, 0f);
        if (value < GoodWindowStart)
            return (QTEResult.Early, 0f);
        if (value > GoodWindowEnd)
            return (QTEResult.Late, 0f);
        if (value < PerfectWindowStart)
            return (QTEResult.Good, Math.Clamp((value - GoodWindowStart) / (PerfectWindowStart - GoodWindowStart), 0f, 1f));
        if (value > PerfectWindowEnd)
            return (QTEResult.Good, 1f - Math.Clamp((value - PerfectWindowEnd) / (GoodWindowEnd - PerfectWindowEnd), 0f, 1f));

        return (QTEResult.Perfect, 1f);
    }

    /// <summary>The value as a share of the ideal one: a perfect hit is about 1.</summary>
    public float Normalize(float value)
    {
        var center = (PerfectWindowStart + PerfectWindowEnd) / 2f;
        return center.IsCloseTo(0f) ? value + 1f - center : value / center;
    }

    /// <summary>0 inside the perfect window, negative below it, positive above it.</summary>
    public float DistanceFromPerfect(float value) =>
        value < PerfectWindowStart ? value - PerfectWindowStart
        : value > PerfectWindowEnd ? value - PerfectWindowEnd
        : 0f;
}
