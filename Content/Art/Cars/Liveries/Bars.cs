using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Leaning bars side by side across both flanks, and over the roof where they meet.</summary>
public sealed record Bars : LiveryLayer
{
    /// <summary>From the rear to the front.</summary>
    public required Color[] Colors { get; init; }

    /// <summary>Where the rearmost bar stands on the ground.</summary>
    public required float At { get; init; }

    public float Width { get; init; } = 0.12f;

    public float Gap { get; init; } = 0.07f;

    /// <summary>How much further ahead they are for each metre of height.</summary>
    public float Lean { get; init; } = -0.6f;

    public bool CrossesTop { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        for (var i = 0; i < Colors.Length; i++)
        {
            using var fill = new SKPaint { Color = Colors[i].ToSkia(), IsAntialias = true };
            var z = At + (i * (Width + Gap));
            using var flank = Paths.Closed([
                new SKPoint(z, 0f),
                new SKPoint(z + (Lean * 2f), 2f),
                new SKPoint(z + Width + (Lean * 2f), 2f),
                new SKPoint(z + Width, 0f),
            ]);
            pictures.PaintSides(canvas => canvas.DrawPath(flank, fill), Metallic);
            if (!CrossesTop)
                continue;

            var top = z + (Lean * curves.Shoulder.Evaluate(z + Lean));
            pictures.Paint(BodyView.Top, canvas => canvas.DrawRect(top, -1.2f, Width, 2.4f, fill), Metallic);
        }
    }
}
