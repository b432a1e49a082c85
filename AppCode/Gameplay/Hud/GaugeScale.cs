namespace PDLX.Gameplay.Hud;

/// <summary>An exponential scale that spreads the upper values: the lower half of the range takes less than a quarter of it.</summary>
internal static class GaugeScale
{
    /// <summary>From 0 at the least value to 1 at the most.</summary>
    public static float ToShare(float value, float least, float most)
    {
        if (most <= least)
            return 0f;

        var share = Math.Clamp((value - least) / (most - least), 0f, 1f);
        return Math.Clamp((MathF.Pow(10f, share) - 1f) / 9f, 0f, 1f);
    }
}
