namespace PDLX.Gameplay.Timing;

/// <summary>A grade between two results.</summary>
/// <param name="Percent">0 at <paramref name="Min"/>, 1 at <paramref name="Max"/>.</param>
public readonly record struct LaunchResult(QTEResult Min, QTEResult Max, float Percent);

/// <summary>Grades a value against rising thresholds. Races grade with <see cref="QTEWindowRange"/> instead.</summary>
public sealed class LaunchResultCalculator(float goodStart, float perfectStart)
{
    public float GoodStart { get; } = goodStart;

    public float PerfectStart { get; } = perfectStart;

    /// <summary>Until it is set, no value is perfect.</summary>
    public float PerfectEnd { get; set; }

    public LaunchResult GetResult(float value) =>
        value < GoodStart ? new(QTEResult.Early, QTEResult.Early, 0f)
        : value < PerfectStart ? new(QTEResult.Good, QTEResult.Perfect, (value - GoodStart) / (PerfectStart - GoodStart))
        : value < PerfectEnd ? new(QTEResult.Perfect, QTEResult.Perfect, 1f)
        : new(QTEResult.Late, QTEResult.Late, 0f);
}
