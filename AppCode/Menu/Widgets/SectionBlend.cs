namespace PDLX.Menu.Widgets;

/// <summary>Which section of a scrolling page is in view: one of them, or a point on the way from one to the next.</summary>
/// <param name="From">The last section whose start has passed the view's upper edge.</param>
/// <param name="Share">0 at <paramref name="From"/>, 1 at <paramref name="To"/>.</param>
internal readonly record struct SectionBlend(int From, int To, float Share)
{
    /// <param name="heights">How far each section starts above the view's upper edge, in the order of the page.</param>
    /// <param name="threshold">A section this close to the edge is fully selected.</param>
    public static SectionBlend Find(List<float> heights, float threshold)
    {
        var passed = heights.FindLastIndex(static height => height > 0f);
        var (from, to) = (Math.Max(passed, 0), Math.Min(passed + 1, heights.Count - 1));
        if (from == to)
            return new SectionBlend(from, to, 0f);

        var gap = heights[from] - heights[to];
        while (2f * threshold >= gap)
            threshold /= 2f;
        return new SectionBlend(from, to, Math.Clamp((heights[from] - threshold) / (gap - (2f * threshold)), 0f, 1f));
    }

    /// <summary>How strongly a section is selected, from 0 to 1.</summary>
    public float WeightOf(int section) =>
        section == From ? 1f - Share
        : section == To ? Share
        : 0f;
}
