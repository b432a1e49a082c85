using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>
/// The engine speed gauge of a race: a band on an arc. All its pictures fill one rectangle, in which the needle's pivot
/// stands at the left end of the middle line.
/// </summary>
public static class GaugeSprites
{
    /// <summary>The needle turns from minus to plus this many degrees.</summary>
    public const float Sweep = 37f;

    public const int MostMarks = 12;

    internal const float InnerRadius = 300f;
    internal const float OuterRadius = 324f;

    public static readonly Vector2 FaceSize = new(356f, 436f);

    /// <summary>The band is as high as the arc, so a share of the needle's sweep lies at about the same share of its height.</summary>
    public static readonly Vector2 BandSize = FaceSize with { Y = 2f * OuterRadius * MathF.Sin(Sweep * MathF.PI / 180f) };

    /// <summary>Dark glass behind the band.</summary>
    public static SkiaSprite Ground { get; } =
        Arc("gauge ground", FaceSize, InnerRadius - 2f, OuterRadius + 30f, Color.FromHex(0x120D12, 0.78f), 1.5f);

    /// <summary>The band in white, to be tinted.</summary>
    public static SkiaSprite Band { get; } = Arc("gauge band", BandSize, InnerRadius, OuterRadius, Color.White, 0f);

    /// <summary>Scales of 1 to <see cref="MostMarks"/> long marks.</summary>
    public static IReadOnlyList<SkiaSprite> Marks { get; } = [.. Enumerable.Range(1, MostMarks).Select(MakeMarks)];

    /// <summary>Points to the right from the pivot.</summary>
    public static SkiaSprite Needle { get; } =
        new PaintedSprite(
            "gauge needle",
            new Vector2(332f, 16f),
            static canvas =>
            {
                using var brush = new Brush(canvas);
                brush.Fill("M236 5 L240 3 L296 5.500 V10.500 L240 13 L236 11z", Palette.Chalk);
                brush.Fill("M296 5.500 L330 8 L296 10.500z", Palette.SignalRed);
            }
        );

    /// <summary>Bright lines on both sides of the zone in which a shift is perfect; stretches to the zone's height.</summary>
    public static SkiaSprite PerfectZone { get; } =
        new PaintedSprite(
            "perfect zone",
            new Vector2(38f, 32f),
            static canvas =>
            {
                using var brush = new Brush(canvas);
                brush.Box(0f, 0f, 3f, 32f, Color.White);
                brush.Box(35f, 0f, 3f, 32f, Color.White);
                brush.Box(7f, 0f, 24f, 32f, Color.White.WithAlpha(0.16f));
            },
            new Engine.Drawing.Borders(8f, 2f, 8f, 2f)
        )
        {
            Margin = 2f,
        };

    private static SkiaSprite Arc(string name, Vector2 size, float inner, float outer, Color color, float extraDegrees) =>
        new PaintedSprite(
            name,
            size,
            canvas =>
            {
                using var paint = new SKPaint
                {
                    Color = color.ToSkia(),
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = outer - inner,
                };
                var radius = (inner + outer) / 2f;
                canvas.DrawArc(
                    SKRect.Create(-radius, (size.Y / 2f) - radius, 2f * radius, 2f * radius),
                    -Sweep - extraDegrees,
                    2f * (Sweep + extraDegrees),
                    false,
                    paint
                );
            }
        );

    private static SkiaSprite MakeMarks(int count) =>
        new PaintedSprite(
            $"gauge marks {count}",
            FaceSize,
            canvas =>
            {
                using var brush = new Brush(canvas);
                canvas.Translate(0f, FaceSize.Y / 2f);
                var steps = Math.Max(1, count - 1) * 2;
                for (var i = 0; i <= steps; i++)
                {
                    canvas.Save();
                    canvas.RotateDegrees(Sweep - (2f * Sweep * i / steps));
                    if (i % 2 == 0)
                        brush.Box(OuterRadius + 10f, -1.6f, 14f, 3.2f, Palette.Chalk);
                    else
                        brush.Box(OuterRadius + 13f, -0.9f, 8f, 1.8f, Palette.Ash);
                    canvas.Restore();
                }
            }
        );
}
