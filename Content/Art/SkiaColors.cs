/*
 * Converts float colours to Skia's byte channels.
 */
using SkiaSharp;

namespace PDLX.Content.Art;

/// <summary>The game's colours for painting.</summary>
public static class SkiaColors
{
    public static SKColor ToSkia(this Color color) =>
        new(Part(color.R), Part(color.G), Part(color.B), Part(color.A));

    /// <summary>
    /// The cast cuts off, so the added half rounds: 0.5 gives 128.
    /// </summary>
    private static byte Part(float value) => (byte)((Math.Clamp(value, 0f, 1f) * 255f) + 0.5f);
}
