/*
 * Converts the engine's colours and gradients to their Skia counterparts.
 */
using SkiaSharp;

namespace PDLX.Kit.Painting;

public static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => new(Part(color.R), Part(color.G), Part(color.B), Part(color.A));

    /// <summary>The gradient between two points of a picture.</summary>
    public static SKShader ToSkia(this Gradient gradient, SKPoint from, SKPoint to) =>
        SKShader.CreateLinearGradient(
            from,
            to,
            [.. gradient.Stops.Select(stop => stop.Color.ToSkia())],
            [.. gradient.Stops.Select(stop => stop.At)],
            SKShaderTileMode.Clamp
        );

    /// <summary>
    /// Adding a half rounds to the nearest step: 0.5 gives 128, not 127. Clamping first keeps a
    /// brightened channel such as 1.16 at 255.
    /// </summary>
    private static byte Part(float value) => (byte)((Math.Clamp(value, 0f, 1f) * 255f) + 0.5f);
}
