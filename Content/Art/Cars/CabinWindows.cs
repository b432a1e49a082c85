using PDLX.Content.Art.Cars.Liveries;
using SkiaSharp;

namespace PDLX.Content.Art.Cars;

/// <summary>Paints the glass of a cabin into the mask, where its curves leave room between the pillars.</summary>
/// <param name="Windscreen">Where its upper edge lies.</param>
/// <param name="RearScreen">Where its upper edge lies.</param>
/// <param name="SideWindows">From rear to front; each between two places at half height.</param>
/// <param name="HasChrome">Frames the glass.</param>
public sealed record CabinWindows(float Windscreen, float RearScreen, (float From, float To)[] SideWindows, bool HasChrome = true)
{
    private const float Pillar = 0.045f;
    private const float CornerRadius = 0.05f;
    private const float FrameWidth = 0.035f;
    private const int Steps = 24;

    /// <summary>How far pillars lean with the height, in metres per metre; positive leans back.</summary>
    public float PillarLean { get; init; } = 0.25f;

    /// <summary>Space between the belt line and the glass.</summary>
    public float Ledge { get; init; } = 0.035f;

    /// <summary>How much of the rear screen's room is glass.</summary>
    public float RearScreenShare { get; init; } = 1f;

    public void Paint(BodyPictures pictures, BodyCurves curves)
    {
        using var rounded = SKPathEffect.CreateCorner(CornerRadius);
        using var glass = new SKPaint
        {
            Color = BodyPictures.Glass,
            IsAntialias = true,
            PathEffect = rounded,
        };
        using var frame = new SKPaint
        {
            Color = BodyPictures.Chrome,
            IsAntialias = true,
            PathEffect = rounded,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = FrameWidth,
        };
        foreach (var (from, to) in SideWindows)
        {
            using var outline = SideWindow(curves, from, to);
            pictures.MaskSides(canvas => Draw(canvas, outline));
        }

        // Both go down into the body.
        using var front = Screen(curves, Windscreen, curves.CabinFront + 0.1f, 1f);
        using var rear = Screen(curves, RearScreen, curves.CabinRear - 0.05f, RearScreenShare);
        pictures.Mask(
            BodyView.Top,
            canvas =>
            {
                Draw(canvas, front);
                Draw(canvas, rear);
            }
        );

        void Draw(SKCanvas canvas, SKPath outline)
        {
            if (HasChrome)
                canvas.DrawPath(outline, frame);
            canvas.DrawPath(outline, glass);
        }
    }

    private SKPath SideWindow(BodyCurves curves, float from, float to)
    {
        var points = new List<SKPoint>();
        for (var i = 0; i <= Steps; i++)
            Add(float.Lerp(from, to, i / (float)Steps), isTop: true);
        for (var i = Steps; i >= 0; i--)
            Add(float.Lerp(from, to, i / (float)Steps), isTop: false);
        return Paths.Closed(points);

        void Add(float z, bool isTop)
        {
            var low = curves.Shoulder.Evaluate(z) + Ledge;
            var high = Math.Max(curves.CabinEdge(z) - 0.02f, low);
            var y = isTop ? high : low;

            // The ends lean like the pillars beside them.
            var lean = PillarLean * (y - ((low + high) / 2f));
            var place = CabinLoft.Bend(curves, new Vector3(curves.CabinHalfWidth(z, y), y, z - lean));
            points.Add(new SKPoint(place.Z, place.Y));
        }
    }

    /// <summary>On the top view, from a screen's upper edge down to the body.</summary>
    private static SKPath Screen(BodyCurves curves, float upper, float lower, float share)
    {
        var right = new List<SKPoint>();
        for (var i = 0; i <= Steps; i++)
        {
            var z = float.Lerp(upper, lower, i / (float)Steps);
            var x = (curves.CabinHalfWidth(z, curves.CabinEdge(z)) - Pillar) * share;
            right.Add(ToTop(x, z));
        }

        // Both ends are bowed, so they need points of their own.
        var ends = new List<SKPoint>(right);
        for (var i = Steps - 1; i > -Steps; i--)
            ends.Add(ToTop(XAt(lower) * i / Steps, lower));
        for (var i = Steps; i >= 0; i--)
            ends.Add(new SKPoint(right[i].X, -right[i].Y));
        for (var i = -Steps + 1; i < Steps; i++)
            ends.Add(ToTop(XAt(upper) * i / Steps, upper));
        return Paths.Closed(ends);

        float XAt(float z) => (curves.CabinHalfWidth(z, curves.CabinEdge(z)) - Pillar) * share;

        SKPoint ToTop(float x, float z)
        {
            var place = CabinLoft.Bend(curves, new Vector3(x, 0f, z));
            return new SKPoint(place.Z, place.X);
        }
    }
}
