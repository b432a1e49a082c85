/*
 * Recolours the cabin in two passes over the body pictures: a polygon on the flanks above the
 * shoulder line, and an outline seen from above that encloses the cabin's foot. Both outlines are
 * sampled from the body's curves by Along, and their paths live only until Paint returns.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Gives roof and pillars a colour of their own.</summary>
public sealed record Roof : LiveryLayer
{
    private const int Steps = 40;

    public required Color Color { get; init; }

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var (rear, front) = (curves.CabinRear, curves.CabinFront);
        using var paint = new SKPaint { Color = Color.ToSkia(), IsAntialias = true };
        // The straight upper edge at 3 runs from front to rear, and the sampled lower edge comes
        // back from rear to front, so the outline doesn't cross itself. That edge lies 5 mm below
        // the shoulder.
        using var sides = Paths.Closed([
            new(front + 0.2f, 3f),
            new(rear - 0.2f, 3f),
            .. Along(rear - 0.2f, front + 0.2f, z => new SKPoint(z, curves.Shoulder.Evaluate(z) - 0.005f)),
        ]);
        pictures.PaintSides(canvas => canvas.DrawPath(sides, paint), Metallic);

        // Seen from above, only where the cabin hides the body, which has its place on the same picture.
        var (emergesRear, emergesFront) = curves.CabinAbove(0f);
        // Out along one side and back along the other, again in one round.
        using var top = Paths.Closed([
            .. Along(emergesRear, emergesFront, z => Foot(z, 1f)),
            .. Along(emergesFront, emergesRear, z => Foot(z, -1f)),
        ]);
        pictures.Paint(BodyView.Top, canvas => canvas.DrawPath(top, paint), Metallic);

        SKPoint Foot(float z, float side)
        {
            var foot = curves.Top.Evaluate(z);
            var place = CabinLoft.Bend(curves, new Vector3(curves.CabinHalfWidth(z, foot), foot, z));
            return new SKPoint(place.Z, place.X * side);
        }
    }

    /// <summary>
    /// Both ends are included: 40 steps give 41 points. With from greater than to it walks
    /// backwards.
    /// </summary>
    private static IEnumerable<SKPoint> Along(float from, float to, Func<float, SKPoint> point) =>
        Enumerable.Range(0, Steps + 1).Select(step => point(float.Lerp(from, to, step / (float)Steps)));
}
