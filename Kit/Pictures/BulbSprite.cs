/*
 * Stacks a coloured halo, the disc and a white highlight, each covering part of the one before.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A bulb that is on, with the light around it.</summary>
public sealed class BulbSprite : SkiaSprite
{
    private const float LightReach = 1.5f;

    private readonly Color color;

    public BulbSprite(string name, Color color, float radius)
        : base(name, new Vector2(2f * radius))
    {
        this.color = color;
        // Makes room for the halo: a radius of 10 gives a size of 20 and a margin of 15, so the
        // light reaches 25 from the centre.
        Margin = radius * LightReach;
    }

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        var radius = Size.X / 2f;
        brush.Light(radius, radius, radius + Margin, color.WithAlpha(0.7f));
        brush.Circle(radius, radius, radius, color);
        brush.Light(radius, radius, radius * 0.95f, Color.White.WithAlpha(0.75f));
    }
}
