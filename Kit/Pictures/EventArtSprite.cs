using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>
/// A strip for the upper part of a card: two rows of lamps run to one point under a glow in the colour of the event's tier, and the road
/// fades out downwards. It is painted leaning to the left, so that on a leaning image it stands upright between leaning edges.
/// </summary>
/// <param name="width">For a height of 190. Narrower pictures show less of the sides.</param>
public sealed class EventArtSprite(string name, Color tier, EventScene scene, float width = EventArtSprite.UsualWidth)
    : SkiaSprite(name, new Vector2(width, Height))
{
    public const float UsualWidth = 366f;

    private const float Height = 190f;
    private const float Horizon = 100f;
    private const int Lamps = 6;

    private static readonly Color Warm = Color.FromHex(0xFFE3B8);

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        canvas.ClipRect(SKRect.Create(width, Height));
        canvas.Translate(width / 2f, 0f);
        canvas.Translate(-Lettering.Lean * Height / 2f, 0f);
        canvas.Skew(Lettering.Lean, 0f);

        var scenery = new EventScenery(brush, scene, width, Horizon);
        scenery.PaintSky();
        brush.Light(0f, Horizon - 10f, 170f, tier.WithAlpha(0.9f), 0.36f);
        scenery.PaintLights();
        scenery.PaintLand();
        PaintStand(brush, -1f);
        PaintStand(brush, 1f);
        PaintRoad(brush);
        for (var lamp = Lamps - 1; lamp >= 0; lamp--)
        {
            PaintLamp(brush, lamp, -1f);
            PaintLamp(brush, lamp, 1f);
        }

        scenery.PaintRain(Height);
        Fade(canvas);
        PaintPosts(brush);
        PaintRival(brush);
    }

    /// <summary>A dark wall with a bright edge that runs to the horizon.</summary>
    private void PaintStand(Brush brush, float side)
    {
        brush.Canvas.Save();
        brush.Canvas.Scale(side, 1f);
        brush.Fill($"M34 {Horizon - 2f} L{width} {Horizon - 104f} V{Horizon} H34z", Color.FromHex(0x0D0B10));
        brush.Line($"M34 {Horizon - 2f} L{width} {Horizon - 104f}", 2.2f, tier);
        brush.Canvas.Restore();
    }

    private void PaintRoad(Brush brush)
    {
        brush.Box(-width, Horizon, 2f * width, Height - Horizon, new Gradient(Color.FromHex(0x1B181F), Color.FromHex(0x131015)));
        brush.Fill($"M-6 {Horizon} H6 L300 {Height} H-300z", new Gradient(Color.FromHex(0x1F1B24), Color.FromHex(0x38333F)));
        brush.Fill($"M-0.800 {Horizon} H0.800 L7 {Height} H-7z", new Gradient(tier.WithAlpha(0.3f), tier.WithAlpha(0.85f)));
    }

    /// <summary>Lamp 0 is the nearest; each further one halves what is left of the way.</summary>
    private static void PaintLamp(Brush brush, int lamp, float side)
    {
        var near = MathF.Pow(0.62f, lamp);
        var (x, y, size) = (side * (38f + (178f * near)), Horizon - 10f - (82f * near), 18f * near);
        brush.Box(x - (0.9f * near), y, 1.8f * near, Horizon - y, Color.FromHex(0x08060A));
        brush.Light(x, y, 34f * near, Warm.WithAlpha(0.6f));
        brush.Box(x - (size / 2f), y - (size / 5f), size, size / 2.5f, Color.FromHex(0xFFF8EA), 0.6f * near);
    }

    private static void Fade(SKCanvas canvas)
    {
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(0f, Horizon + 10f),
            new SKPoint(0f, Height),
            [SKColors.Black, SKColors.Transparent],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }

    /// <summary>One flag beside the road for each race of a series.</summary>
    private void PaintPosts(Brush brush)
    {
        for (var post = scene.Races > 1 ? scene.Races - 1 : -1; post >= 0; post--)
        {
            var near = 0.7f * MathF.Pow(0.76f, post);
            var (x, foot, height) = (-20f - (190f * near), Horizon + (64f * near), 110f * near);
            var cloth = 26f * near;
            brush.Box(x - (1.6f * near), foot - height, 3.2f * near, height, Color.FromHex(0xE9E3DD));
            brush.Fill($"M{x} {foot - height} h{1.5f * cloth} l{-0.35f * cloth} {cloth / 2f} l{0.35f * cloth} {cloth / 2f} H{x}z", tier);
        }
    }

    private void PaintRival(Brush brush)
    {
        if (scene.Rival is not { } rival)
            return;

        // A narrow picture has it at its edge.
        brush.Canvas.Save();
        brush.Canvas.Translate(Math.Min(34f, (width / 2f) - 110f), 44f);
        brush.Canvas.Scale(1.25f);
        rival.PaintHelmet(brush, tier);
        brush.Canvas.Restore();
    }
}
