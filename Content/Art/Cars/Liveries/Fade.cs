/*
 * Covers the whole body with one gradient along z, so it hides layers painted before it.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Runs from one colour into the next along the whole car.</summary>
public sealed record Fade : LiveryLayer
{
    /// <summary>From the rear to the front.</summary>
    public required Color[] Colors { get; init; }

    /// <summary>Where each colour is pure.</summary>
    public required float[] At { get; init; }

    /// <summary>
    /// Colors and At go together entry by entry. At must rise and its first and last values must
    /// differ, since their distance is the divisor below.
    /// </summary>
    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var colors = Array.ConvertAll(Colors, color => color.ToSkia());
        var (from, to) = (At[0], At[^1]);
        // Skia wants positions from 0 to 1: At of -1, 0 and 3 becomes 0, 0.25 and 1. Clamp keeps
        // the end colours pure beyond both ends.
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(from, 0f),
            new SKPoint(to, 0f),
            colors,
            Array.ConvertAll(At, at => (at - from) / (to - from)),
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = shader };
        foreach (var view in new[] { BodyView.Left, BodyView.Right, BodyView.Top })
            pictures.Paint(view, canvas => canvas.DrawPaint(paint), Metallic);
        // Seen end-on, z doesn't vary, so nose and tail take the flat colour that the gradient
        // reaches there.
        pictures.Paint(BodyView.Front, canvas => canvas.DrawColor(colors[^1]), Metallic);
        pictures.Paint(BodyView.Rear, canvas => canvas.DrawColor(colors[0]), Metallic);
    }
}
