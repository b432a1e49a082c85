using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Gives roof and pillars a colour of their own.</summary>
public sealed record Roof : LiveryLayer
{
    private const int Steps = 40;

    public required Color Color { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var points = new List<SKPoint> { new(curves.CabinFront + 0.2f, 3f), new(curves.CabinRear - 0.2f, 3f) };
        for (var i = 0; i <= Steps; i++)
        {
            var z = float.Lerp(curves.CabinRear - 0.2f, curves.CabinFront + 0.2f, i / (float)Steps);
            points.Add(new SKPoint(z, curves.Shoulder.Evaluate(z) - 0.005f));
        }

        using var sides = Paths.Closed(points);
        using var paint = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        pictures.PaintSides(canvas => canvas.DrawPath(sides, paint), Metallic);
        pictures.Paint(BodyView.Top, canvas => canvas.DrawRect(curves.CabinRear + 0.12f, -0.6f, curves.CabinFront - curves.CabinRear - 0.24f, 1.2f, paint), Metallic);
    }
}
