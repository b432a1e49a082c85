namespace Engine.Maths;

/// <summary>Deterministic two-dimensional Perlin noise.</summary>
public static class PerlinNoise
{
    /// <summary>The noise at a point, from 0 to 1; it is 0.5 at whole-number coordinates.</summary>
    public static float At(float x, float y)
    {
        var (column, row) = (MathF.Floor(x), MathF.Floor(y));
        var (dx, dy) = (x - column, y - row);
        var (i, j) = ((int)column, (int)row);
        var (u, v) = (Fade(dx), Fade(dy));
        var lower = float.Lerp(Slope(i, j, dx, dy), Slope(i + 1, j, dx - 1f, dy), u);
        var upper = float.Lerp(Slope(i, j + 1, dx, dy - 1f), Slope(i + 1, j + 1, dx - 1f, dy - 1f), u);

        // Slopes of length one reach at most half the square root of two.
        return Math.Clamp(0.5f + (float.Lerp(lower, upper, v) / MathF.Sqrt(2f)), 0f, 1f);
    }

    private static float Fade(float t) => t * t * t * ((t * ((t * 6f) - 15f)) + 10f);

    /// <summary>The height that a corner's slope gives at a distance from it.</summary>
    private static float Slope(int i, int j, float dx, float dy)
    {
        var (sin, cos) = MathF.SinCos(Scatter(i, j) * (MathF.Tau / uint.MaxValue));
        return (cos * dx) + (sin * dy);
    }

    private static uint Scatter(int i, int j)
    {
        unchecked
        {
            var mixed = ((uint)i * 0x9E3779B1u) ^ ((uint)j * 0x85EBCA77u);
            mixed = (mixed ^ (mixed >> 15)) * 0x2C1B3C6Du;
            mixed = (mixed ^ (mixed >> 12)) * 0x297A2D39u;
            return mixed ^ (mixed >> 15);
        }
    }
}
