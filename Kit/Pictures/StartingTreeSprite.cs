/*
 * Paints the post with its unlit bulbs as one shared sprite. Bulbs is the table that Paint reads
 * for places, sizes and colours, so a change there moves the painted bulbs as well.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The post of a starting tree with all bulbs off.</summary>
public sealed class StartingTreeSprite : SkiaSprite
{
    public static readonly Vector2 PostSize = new(84f, 330f);

    public const float SmallRadius = 9f;
    /// <summary>
    /// The large bulbs stand 54 apart and their sockets are 3 wider all round, 48 across. From a
    /// radius of 24 on, the sockets would touch.
    /// </summary>
    public const float Radius = 21f;

    private StartingTreeSprite()
        : base("starting tree", PostSize) => Margin = 16f;

    /// <summary>
    /// Must stay below PostSize: static initialisers run from top to bottom, and the constructor
    /// passes that size on. Bulbs is still null at this point, so the constructor must not read it.
    /// </summary>
    public static StartingTreeSprite Sprite { get; } = new();

    /// <summary>The places of the bulbs from the top, y down, and their colours: two for staging, three ambers, green and red.</summary>
    public static IReadOnlyList<(Vector2 Place, float Radius, Color Color)> Bulbs { get; } =
    [
        (new Vector2(26f, 26f), SmallRadius, Color.FromHex(0xFFE9C4)),
        (new Vector2(58f, 26f), SmallRadius, Color.FromHex(0xFFE9C4)),
        (new Vector2(42f, 76f), Radius, Palette.SignalAmber),
        (new Vector2(42f, 130f), Radius, Palette.SignalAmber),
        (new Vector2(42f, 184f), Radius, Palette.SignalAmber),
        (new Vector2(42f, 238f), Radius, Palette.SignalGreen),
        (new Vector2(42f, 292f), Radius, Palette.SignalRed),
    ];

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6f))
        using (var shadow = new SKPaint { Color = new SKColor(0, 0, 0, 120), MaskFilter = blur })
            canvas.DrawRoundRect(0f, 4f, Size.X, Size.Y, 7f, 7f, shadow);
        brush.Box(0f, 0f, Size.X, Size.Y, Color.FromHex(0x3A3542), 7f);
        brush.Box(1f, 1f, Size.X - 2f, Size.Y - 2f, new Gradient(Color.FromHex(0x121015), Color.FromHex(0x1E1B22)), 6f);
        foreach (var (place, radius, color) in Bulbs)
        {
            brush.Circle(place.X, place.Y, radius + 3f, Color.FromHex(0x060507));
            // A quarter of each channel gives the unlit glass a dark shade of its own colour.
            brush.Circle(place.X, place.Y, radius, new Color(color.R * 0.25f, color.G * 0.25f, color.B * 0.25f));
            // The comparison is exact because the table stores this very constant. The gleam is 26
            // wide and would not fit on a small bulb, which is 18 across.
            if (radius == Radius)
                brush.Line(
                    $"M{place.X - 13f} {place.Y - 8f} A15 15 0 0 1 {place.X + 13f} {place.Y - 8f}",
                    2.2f,
                    Color.White.WithAlpha(0.14f)
                );
        }
    }
}
