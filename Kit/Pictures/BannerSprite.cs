/*
 * Layers a slanting three-colour gradient, translucent stripes and a darkening over the lower
 * part, in that order, so that the darkening also covers the feet of the stripes.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The background of a player's name: a glowing lacquer with leaning stripes.</summary>
public sealed class BannerSprite(string name, Color dark, Color lacquer, Color glow) : SkiaSprite(name, new Vector2(Width, Height))
{
    private const float Width = 490f;
    private const float Height = 200f;

    /// <summary>The lower left corner and the width of each.</summary>
    private static readonly (float X, float Width)[] Stripes = [(190f, 36f), (252f, 48f), (326f, 26f), (372f, 30f), (424f, 14f)];

    public override void Paint(SKCanvas canvas)
    {
        var area = SKRect.Create(Width, Height);
        // The stripes shift sideways towards the top; the clip cuts off whatever passes the edge.
        canvas.ClipRect(area);
        using var paint = new SKPaint { IsAntialias = true };
        using (
            paint.Shader = new Gradient(new GradientStop(0f, dark), new GradientStop(0.5f, lacquer), new GradientStop(1f, glow)).ToSkia(
                new SKPoint(0f, 0f),
                new SKPoint(Width, Height * 0.4f)
            )
        )
            canvas.DrawRect(area, paint);

        using var brush = new Brush(canvas);
        // The same lean as the default of CarLettering, turned into a shift over the full height.
        const float lean = Lettering.Lean * Height;
        // Wider stripes are fainter: a width of 48 gets an alpha of 0.076, one of 14 gets 0.178.
        foreach (var (x, width) in Stripes)
            brush.Fill(
                $"M{x} {Height} L{x + lean} 0 H{x + lean + width} L{x + width} {Height}z",
                Color.White.WithAlpha(0.22f - (width * 0.003f))
            );

        brush.Box(0f, Height * 0.55f, Width, Height * 0.45f, new Gradient(dark.WithAlpha(0.5f), dark.WithAlpha(0f)));
    }
}
