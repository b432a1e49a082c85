/*
 * Holds the pictures of the pull that launches a car, from the handle and its band to the hints
 * for the player. They are made once, when the class is initialised, and shared afterwards. Shapes
 * that reach beyond a picture's size go with a Margin, so a wider glow, stroke or shadow calls for
 * a look at that number too.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The handle that launches the car, and what belongs to it.</summary>
public static class SlingshotSprites
{
    private const float HandleSize = 80f;

    /// <summary>A dark disc with the game's three bars in an amber ring.</summary>
    public static Sprite Handle { get; } =
        new PaintedSprite(
            "launch handle",
            new Vector2(HandleSize),
            static canvas =>
            {
                const float Middle = HandleSize / 2f;
                using var brush = new Brush(canvas);
                brush.Light(Middle, Middle, Middle + 22f, Palette.Amber.WithAlpha(0.5f));
                // Three discs of radius 40, 35 and 32 lie on top of each other, which leaves an
                // amber ring 5 wide and a dark one 3 wide.
                brush.Circle(Middle, Middle, Middle, Palette.AmberFill);
                brush.Circle(Middle, Middle, Middle - 5f, Palette.Night);
                brush.Circle(Middle, Middle, Middle - 8f, new Gradient(Palette.Panel, Palette.Card));
                // The three bars are one outline, moved 10 to the right each time; the top lies 6
                // to the right of the foot.
                brush.Fill("M27.500 55 L33.500 25 H39 L33 55z", Palette.Amber);
                brush.Fill("M37.500 55 L43.500 25 H49 L43 55z", Color.FromHex(0xFF6A1F));
                brush.Fill("M47.500 55 L53.500 25 H59 L53 55z", Palette.SignalRed);
            }
        )
        {
            // Equals the 22 units that the light's radius adds to that of the disc; change both
            // together.
            Margin = 22f,
        };

    /// <summary>The mark of the handle's rest position.</summary>
    public static Sprite Rest { get; } =
        new PaintedSprite(
            "handle's rest",
            new Vector2(64f),
            static canvas =>
            {
                using var dashes = SKPathEffect.CreateDash([9f, 6.5f], 0f);
                using var paint = new SKPaint
                {
                    Color = Palette.Chalk.WithAlpha(0.75f).ToSkia(),
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 2f,
                    PathEffect = dashes,
                };
                // With half of the stroke the circle reaches 30 from the middle, 2 short of the
                // picture's edge.
                canvas.DrawCircle(32f, 32f, 29f, paint);
            }
        )
        {
            Margin = 2f,
        };

    /// <summary>The arrows that show the direction of the pull.</summary>
    public static Sprite Arrows { get; } =
        new PaintedSprite(
            "pull down",
            new Vector2(44f, 96f),
            static canvas =>
            {
                using var brush = new Brush(canvas);
                // The arrows lie 30 apart and fade downwards, with an alpha of 0.85, 0.6 and 0.35.
                // A fourth would start at y 96, where the picture ends.
                for (var i = 0; i < 3; i++)
                    brush.Fill(
                        $"M6 {6 + (i * 30)} L22 {20 + (i * 30)} L38 {6 + (i * 30)} V{15 + (i * 30)} L22 {29 + (i * 30)} L6 {15 + (i * 30)}z",
                        Palette.Amber.WithAlpha(0.85f - (i * 0.25f))
                    );
            }
        );

    /// <summary>The elastic band in white, to be tinted.</summary>
    public static Sprite Band { get; } =
        new PaintedSprite(
            "band",
            new Vector2(8f, 32f),
            static canvas =>
            {
                // The ends are white without opacity rather than transparent black, so the fade
                // changes only the opacity and does not darken the tint. It takes a tenth of the
                // length, 3.2 units, at either end.
                SKColor[] colors = [SKColors.White.WithAlpha(0), SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)];
                using var shader = SKShader.CreateLinearGradient(
                    default,
                    new SKPoint(0f, 32f),
                    colors,
                    [0f, 0.1f, 0.9f, 1f],
                    SKShaderTileMode.Clamp
                );
                using var paint = new SKPaint { Shader = shader };
                canvas.DrawPaint(paint);
            }
        );

    /// <summary>A hand whose fingertip is the middle of the upper edge.</summary>
    public static Sprite Finger { get; } =
        new PaintedSprite(
            "finger",
            new Vector2(56f, 72f),
            static canvas =>
            {
                // One outline serves the shadow, the fill and the line. It starts with an arc of
                // radius 6 from (22, 6) to (34, 6), whose top is (28, 0): the fingertip. Whoever
                // edits the path must keep that point, since the picture is placed by it.
                const string Hand =
                    "M22 6 a6 6 0 0 1 12 0 V31 l2.500 -1 a5.500 5.500 0 0 1 7 3 l1 -.3 a5.500 5.500 0 0 1 6.800 3.800 a5 5 0 0 1 4.200 5 V52 "
                    + "a18 18 0 0 1 -18 18 H32 a16 16 0 0 1 -13 -7 L5 44 a5.500 5.500 0 0 1 8.500 -7 L22 45z";
                using var brush = new Brush(canvas);
                using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4f))
                using (var shadow = new SKPaint { Color = new SKColor(0, 0, 0, 150), MaskFilter = blur })
                using (var shape = SKPath.ParseSvgPathData(Hand))
                {
                    canvas.Translate(0f, 4f);
                    canvas.DrawPath(shape, shadow);
                    // Undoes the move, because the brush draws on the same canvas and the hand
                    // would otherwise cover its shadow exactly.
                    canvas.Translate(0f, -4f);
                }

                brush.Fill(Hand, new Gradient(Color.FromHex(0xD9D0C4), Color.White));
                brush.Line(Hand, 2.5f, Palette.Night);
            }
        )
        {
            // Leaves room for the blurred shadow and for the outline, half of which, 1.25 units,
            // lies outside the path.
            Margin = 12f,
        };
}
