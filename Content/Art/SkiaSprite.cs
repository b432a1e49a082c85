using Engine.Drawing;
using SkiaSharp;

namespace PDLX.Content.Art;

/// <summary>A sprite that can be painted at any size.</summary>
public abstract class SkiaSprite(string name, Vector2 size, Borders border = default) : Sprite(name, size, border)
{
    /// <summary>Paints in units, y down, the picture's upper left corner being the origin. The margin lies outside.</summary>
    public abstract void Paint(SKCanvas canvas);
}
