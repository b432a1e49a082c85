using Engine.Text;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>How the letters of a sign are pulled into shape.</summary>
public enum LetterShape
{
    Straight,

    /// <summary>Larger towards the end.</summary>
    Growing,

    /// <summary>Larger towards the beginning.</summary>
    Shrinking,

    /// <summary>Higher in the middle.</summary>
    Arched,

    /// <summary>Rises like a road over a hill.</summary>
    Wave,
}

/// <summary>Letters for cars: the one typeface of the game, leaned and bent like a sign painter would.</summary>
public static class CarLettering
{
    private const float SampleLength = 0.012f;

    private static readonly Lazy<SKTypeface> BoldFace = new(() => SKTypeface.FromData(SKData.CreateCopy(Inter.Files[^1])));

    /// <summary>The outline of a text around the origin, y down.</summary>
    /// <param name="height">Of its capital letters.</param>
    /// <param name="narrow">Width of the letters against their usual width.</param>
    public static SKPath Outline(
        string text,
        float height,
        LetterShape shape = LetterShape.Straight,
        float lean = Lettering.Lean,
        float narrow = 0.9f
    )
    {
        // Drawn at a fixed size, because font outlines lose their precision at tiny sizes.
        const float capitalShare = 0.727f;
        const float size = 100f;
        using var font = new SKFont(BoldFace.Value, size)
        {
            ScaleX = narrow,
            SkewX = -lean,
            Subpixel = true,
            LinearMetrics = true,
        };
        using var letters = font.GetTextPath(text);
        var scale = height / (size * capitalShare);
        var bounds = letters.TightBounds;
        using var builder = new SKPathBuilder { FillType = SKPathFillType.Winding };
        using var measure = new SKPathMeasure(letters);
        do
        {
            var steps = Math.Max(6, (int)(measure.Length / size / SampleLength));
            var points = new SKPoint[steps];
            for (var i = 0; i < steps; i++)
                points[i] = Bend(measure.GetPosition(measure.Length * i / steps));
            builder.AddPoly(points, close: true);
        } while (measure.NextContour());
        return builder.Detach();

        SKPoint Bend(SKPoint point)
        {
            var along = (point.X - bounds.MidX) / Math.Max(bounds.Width, 1f) * 2f;
            var y = (point.Y + (size * capitalShare * 0.5f)) * scale;
            var grown = shape switch
            {
                LetterShape.Growing => 1f + (0.42f * along),
                LetterShape.Shrinking => 1f - (0.42f * along),
                LetterShape.Arched => 1.3f - (0.55f * along * along),
                _ => 1f,
            };
            var shift = shape == LetterShape.Wave ? MathF.Sin(along * 2.4f) * height * -0.2f : 0f;
            return new SKPoint((point.X - bounds.MidX) * scale, (y * grown) + shift);
        }
    }
}
