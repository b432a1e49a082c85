/*
 * Draws the emblem at the left and the name in capitals beside it, shrinking a name that is too
 * long for the remaining width.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A part maker's emblem and name.</summary>
/// <param name="emblem">An SVG path on a grid of 24 units; overlapping shapes cut each other out.</param>
public sealed class BrandLogoSprite(string name, string brand, Color color, string emblem) : SkiaSprite(name, new Vector2(Width, Height))
{
    private const float Width = 168f;
    private const float Height = 28f;
    private const float TextLeft = 32f;
    private const float TextHeight = 13f;

    public override void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        using var shape = SKPath.ParseSvgPathData(emblem);
        shape.FillType = SKPathFillType.EvenOdd;
        // Centres the 24-unit grid in the height of 28.
        shape.Offset(0f, 2f);
        canvas.DrawPath(shape, paint);

        using var letters = CarLettering.Outline(brand.ToUpperInvariant(), TextHeight, narrow: 0.98f);
        var bounds = letters.TightBounds;
        paint.Color = Palette.Chalk.ToSkia();
        canvas.Save();
        canvas.Translate(TextLeft, Height / 2f);
        // There are 136 units for the name, so one 170 wide is scaled by 0.8; shorter names keep
        // their size. The outline's left edge is moved to zero before scaling, so the name starts
        // exactly at TextLeft.
        canvas.Scale(Math.Min(1f, (Width - TextLeft) / bounds.Width));
        canvas.Translate(-bounds.Left, 0f);
        canvas.DrawPath(letters, paint);
        canvas.Restore();
    }
}
