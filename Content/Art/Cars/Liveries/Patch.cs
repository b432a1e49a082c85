using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Fills any outline: a bolt, an arrow, a black bonnet.</summary>
public sealed record Patch : LiveryLayer
{
    public required Color Color { get; init; }

    /// <summary>Left and right show the same when left out. On the top, the second number of each point is x.</summary>
    public BodyView? View { get; init; }

    /// <summary>Corner after corner.</summary>
    public required float[][] Points { get; init; }

    /// <summary>Rounds the corners.</summary>
    public float Corner { get; init; }

    public Color? Edge { get; init; }

    public float EdgeWidth { get; init; } = 0.012f;

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var outline = Paths.Closed(Points.Select(point => new SKPoint(point[0], point[1])));
        using var round = Corner > 0f ? SKPathEffect.CreateCorner(Corner) : null;
        using var fill = new SKPaint
        {
            Color = Color.ToSkia(),
            IsAntialias = true,
            PathEffect = round,
        };
        using var edge = Paths.Line(Edge, EdgeWidth);
        if (edge is not null)
            edge.PathEffect = round;

        if (View is { } view)
            pictures.Paint(view, Draw, Metallic);
        else
            pictures.PaintSides(Draw, Metallic);

        void Draw(SKCanvas canvas)
        {
            canvas.DrawPath(outline, fill);
            if (edge is not null)
                canvas.DrawPath(outline, edge);
        }
    }
}
