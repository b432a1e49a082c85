using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A word on a lean plate, for places that take a picture from the catalogue where others would use a tag.</summary>
public sealed class TagSprite(string word, Color color) : SkiaSprite(word, new Vector2(Width, Height))
{
    private const float Width = 96f;
    private const float Height = 28f;
    private const float LetterHeight = 11.5f;

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        const float Slant = Height * Lettering.Lean;
        brush.Fill($"M{Slant} 0 H{Width} L{Width - Slant} {Height} H0z", color);

        using var letters = CarLettering.Outline(Name, LetterHeight, narrow: 1f);
        using var ink = new SKPaint { IsAntialias = true, Color = Palette.Ink.ToSkia() };
        canvas.Translate((Width / 2f) - letters.TightBounds.MidX, Height / 2f);
        canvas.DrawPath(letters, ink);
    }
}
