using Engine.Drawing;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>A sprite made of shapes and colours: sharp at every size.</summary>
public sealed class PaintedSprite(string name, Vector2 size, Action<SKCanvas> paint, Borders border = default)
    : SkiaSprite(name, size, border)
{
    public override void Paint(SKCanvas canvas) => paint(canvas);
}
