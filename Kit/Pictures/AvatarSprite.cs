using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A player's picture: a driver in a helmet.</summary>
/// <param name="ground">Behind the driver, and the stripe on the helmet.</param>
public sealed class AvatarSprite(string name, Color ground, Color helmet, Color visor) : SkiaSprite(name, new Vector2(100f))
{
    private static readonly Color Dark = Color.FromHex(0x1B171D);

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        using var frame = new SKRoundRect(SKRect.Create(100f, 100f), 6f);
        canvas.ClipRoundRect(frame, antialias: true);
        PaintGround(canvas);
        brush.Fill("M14.500 100 C15 84 28 75.500 45 75.500 H55 C72 75.500 85 84 85.500 100z", Dark);
        PaintHelmet(brush);
    }

    /// <summary>Only the helmet, where it has in the whole picture.</summary>
    /// <param name="rim">Around it, so that a dark one shows on a dark ground.</param>
    internal void PaintHelmet(Brush brush, Color? rim = null)
    {
        const string shell = "M23 47 C23 28 36 17 50.500 17 C68 17 78 30 78 44 V57 C78 62 76 71 75 71 H35.500 C29 66 23 58 23 47z";
        if (rim is { } around)
            brush.Line(shell, 7f, around);
        brush.Fill(shell, helmet);
        brush.Fill("M47 17 H56.500 L59.500 38 H50z", ground);
        brush.Fill("M36 42.500 H78.300 V57.500 H39 C35 54 33.500 48 36 42.500z", visor);
        brush.Fill("M36 42.500 H78.300 V45 H35.200z", Color.White.WithAlpha(0.25f));
    }

    private void PaintGround(SKCanvas canvas)
    {
        var deep = new Color(ground.R * 0.42f, ground.G * 0.25f, ground.B * 0.3f);
        using var shader = new Gradient(ground, deep).ToSkia(new SKPoint(0f, 0f), new SKPoint(100f, 100f));
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }
}
