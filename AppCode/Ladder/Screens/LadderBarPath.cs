/*
 * Splits the change between two point totals into straight runs of bar fill, one up to each rank
 * boundary crossed and one to the final fill. The constructor builds the runs and sums their
 * length. FillAt walks them by distance, so equal steps of share move the bar equally far, while
 * PointsAt blends the two totals directly.
 */
namespace PDLX.Ladder.Screens;

/// <summary>The way that the ladder bar's fill takes between two point totals. It wraps round at each rank boundary.</summary>
public sealed class LadderBarPath
{
    private readonly List<(float From, float To)> segments = [];
    private readonly float endFill;

    public LadderBarPath(LadderConfiguration ladder, float pointsBefore, float pointsAfter)
    {
        PointsBefore = pointsBefore;
        PointsAfter = pointsAfter;
        endFill = ladder.GetNormalizedProgressInCurrentRank(pointsAfter);
        var ranksGained = ladder.GetRankForPoints(pointsAfter) - ladder.GetRankForPoints(pointsBefore);
        // A gain leaves at the full end and comes back in empty, a loss the reverse. From 0.7 in
        // rank 3 to 0.2 in rank 5 the runs are 0.7 to 1, 0 to 1 and 0 to 0.2, a length of 1.5.
        var boundary = ranksGained > 0 ? 1f : 0f;
        var fill = ladder.GetNormalizedProgressInCurrentRank(pointsBefore);
        for (var i = 0; i < Math.Abs(ranksGained); i++)
        {
            Append(fill, boundary);
            fill = 1f - boundary;
        }

        Append(fill, endFill);
    }

    public float PointsBefore { get; }

    public float PointsAfter { get; }

    /// <summary>In bar widths.</summary>
    public float Length { get; private set; }

    /// <param name="share">Of the whole path, from 0 to 1.</param>
    public float FillAt(float share)
    {
        var left = Math.Max(0f, share) * Length;
        foreach (var (from, to) in segments)
        {
            var length = Math.Abs(to - from);
            // The strict comparison passes over runs of no length, which would divide by zero. A
            // share of 1 or more falls through to the exact end fill, free of rounding.
            if (left < length && share < 1f)
                return float.Lerp(from, to, left / length);
            left -= length;
        }

        return endFill;
    }

    /// <inheritdoc cref="FillAt"/>
    public float PointsAt(float share) => float.Lerp(PointsBefore, PointsAfter, Math.Clamp(share, 0f, 1f));

    private void Append(float from, float to)
    {
        segments.Add((from, to));
        Length += Math.Abs(to - from);
    }
}
