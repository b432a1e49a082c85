/*
 * Builds the two things the liveries share: closed outlines from points, and a round-jointed
 * stroke paint for an optional colour. Rectangle hands its corners to Closed, so both yield a new
 * path that the caller has to dispose.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Outlines in metres.</summary>
internal static class Paths
{
    public static SKPath Closed(IEnumerable<SKPoint> points)
    {
        using var builder = new SKPathBuilder();
        // The last point is joined to the first here, so callers don't repeat the starting point.
        builder.AddPoly([.. points], close: true);
        return builder.Detach();
    }

    public static SKPath Rectangle(float left, float low, float right, float high) =>
        Closed([new SKPoint(left, low), new SKPoint(left, high), new SKPoint(right, high), new SKPoint(right, low)]);

    /// <summary>A pen, or none without a colour.</summary>
    public static SKPaint? Line(Color? color, float width) =>
        color is { } chosen
            ? new SKPaint
            {
                Color = chosen.ToSkia(),
                Style = SKPaintStyle.Stroke,
                StrokeWidth = width,
                StrokeJoin = SKStrokeJoin.Round,
                IsAntialias = true,
            }
            : null;
}
