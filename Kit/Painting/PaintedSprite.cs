/*
 * Leaves the drawing to a delegate given at construction, which gets the raw canvas or, through
 * WithBrush, a brush made anew for every painting.
 */
using Engine.Drawing;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>A sprite made of shapes and colours: sharp at every size.</summary>
public sealed class PaintedSprite(string name, Vector2 size, Action<SKCanvas> paint, Borders border = default)
    : SkiaSprite(name, size, border)
{
    public static PaintedSprite WithBrush(string name, Vector2 size, Action<Brush> paint) =>
        new(
            name,
            size,
            canvas =>
            {
                using var brush = new Brush(canvas);
                // Keeps clips and transforms that the delegate sets from reaching whatever is
                // painted next.
                canvas.Save();
                paint(brush);
                canvas.Restore();
            }
        );

    public override void Paint(SKCanvas canvas) => paint(canvas);
}
