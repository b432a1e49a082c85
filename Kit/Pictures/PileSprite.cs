/*
 * Composes three existing sprites by painting them straight onto one canvas, the sides first so
 * that the front one covers them.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>Three pictures as one pile: a large one in front of two that lean out to the sides.</summary>
public sealed class PileSprite(string name, SkiaSprite front, SkiaSprite left, SkiaSprite right) : SkiaSprite(name, new Vector2(160f, 100f))
{
    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        brush.Light(80f, 86f, 70f, Color.Black.WithAlpha(0.5f), flatness: 0.2f);
        Draw(canvas, left, new Vector2(37f, 44f), size: 62f, degrees: -12f, isMirrored: true);
        Draw(canvas, right, new Vector2(123f, 44f), size: 62f, degrees: 12f);
        Draw(canvas, front, new Vector2(80f, 56f), size: 84f, degrees: 0f);
    }

    private static void Draw(SKCanvas canvas, SkiaSprite picture, Vector2 center, float size, float degrees, bool isMirrored = false)
    {
        canvas.Save();
        canvas.Translate(center.X, center.Y);
        canvas.RotateDegrees(degrees);
        // Scales by height alone, so the proportions stay: a picture 100 high becomes 84 high at a
        // factor of 0.84. The minus sign mirrors it about its own middle without changing the
        // lean.
        canvas.Scale((isMirrored ? -size : size) / picture.Size.Y, size / picture.Size.Y);
        canvas.Translate(-picture.Size.X / 2f, -picture.Size.Y / 2f);
        picture.Paint(canvas);
        // Also drops any move or clip that the picture's Paint left on the canvas.
        canvas.Restore();
    }
}
