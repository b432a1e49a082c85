using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Fills both flanks between two lines: a stripe, a two-tone lower half, a swoosh.</summary>
public sealed record Band : LiveryLayer
{
    private const int Steps = 60;

    public required Color Color { get; init; }

    /// <summary>Points as in <see cref="BodyShape"/>: "position height".</summary>
    public required string Upper { get; init; }

    /// <summary>The lower edge as a line of points; by default the band reaches to the ground.</summary>
    public string Lower { get; init; } = "0 -1, 1 -1";

    /// <summary>Draws the two lines in a colour of their own.</summary>
    public Color? Edge { get; init; }

    public float EdgeWidth { get; init; } = 0.012f;

    /// <summary>Goes on around nose and tail.</summary>
    public bool GoesAround { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var (upper, lower) = (BodyShape.Curve(Upper), BodyShape.Curve(Lower));
        var (rear, front) = GoesAround ? (-3f, 9f) : (upper.Keys[0].Time, upper.Keys[^1].Time);
        var points = new List<SKPoint>();
        for (var i = 0; i <= Steps; i++)
            points.Add(At(upper, i));
        for (var i = Steps; i >= 0; i--)
            points.Add(At(lower, i));

        using var outline = Paths.Closed(points);
        using var fill = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        using var edge = Paths.Line(Edge, EdgeWidth);
        pictures.PaintSides(canvas => Draw(canvas, outline), Metallic);
        if (!GoesAround)
            return;

        PaintEnd(BodyView.Front, front);
        PaintEnd(BodyView.Rear, rear);

        SKPoint At(AnimationCurve line, int step)
        {
            var z = float.Lerp(rear, front, step / (float)Steps);
            return new SKPoint(z, line.Evaluate(z));
        }

        void PaintEnd(BodyView view, float z)
        {
            using var end = Paths.Rectangle(-1.2f, lower.Evaluate(z), 1.2f, upper.Evaluate(z));
            pictures.Paint(view, canvas => Draw(canvas, end), Metallic);
        }

        void Draw(SKCanvas canvas, SKPath path)
        {
            canvas.DrawPath(path, fill);
            if (edge is not null)
                canvas.DrawPath(path, edge);
        }
    }
}
