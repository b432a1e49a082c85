/*
 * Turns a glyph key into a vector shape and draws that shape as fill, outline or shadow. Atlas
 * calls Measure first, reserves a picture of the returned room, and passes the same shape and key
 * to Paint. Font and paint are shared and changed by these calls, so one instance must not be used
 * by two threads at once.
 */
using Engine.Drawing;
using Engine.Text;
using SkiaSharp;

namespace PDLX.Desktop.Drawing;

/// <summary>Paints letters white on clear; whoever draws them gives them their colour.</summary>
internal sealed class GlyphPainter : IDisposable
{
    // Shares of the font size.
    private const float OutlineWidth = 0.07f;
    private const float ShadowBlur = 0.06f;

    private readonly SKTypeface[] faces = [.. Inter.Files.Select(file => SKTypeface.FromData(SKData.CreateCopy(file)))];
    private readonly SKFont font = new() { Hinting = SKFontHinting.None };
    private readonly SKPaint paint = new()
    {
        IsAntialias = true,
        Color = SKColors.White,
        StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>The glyphs of "0" to "9" in a face.</summary>
    public uint[] DigitsOf(int face) => [.. faces[face].GetGlyphs("0123456789").Select(glyph => (uint)glyph)];

    /// <summary>The letter's shape with the pen at the origin, y down, and the room it takes with its layer.</summary>
    public (SKPath? Shape, SKRectI Room) Measure(in GlyphKey key)
    {
        font.Typeface = faces[key.Face];
        font.Size = key.PixelSize;
        // Y points down, so a positive lean needs a negative skew to tip the top to the right: 20
        // becomes -0.2.
        font.SkewX = key.Lean / -100f;
        // A glyph without an outline, such as a space, gives null and no room. Otherwise the
        // caller owns the shape and disposes it.
        if (font.GetGlyphPath((ushort)key.Glyph) is not { IsEmpty: false } shape)
            return (null, SKRectI.Empty);

        // A blur fades out over about three times its sigma. At 50 pixels, sigma is 3 and the
        // shadow needs 9 on each side.
        var spread = key.Layer switch
        {
            GlyphLayer.Outline => OutlineWidth * key.PixelSize,
            GlyphLayer.Shadow => 3f * ShadowBlur * key.PixelSize,
            _ => 0f,
        };
        var bounds = shape.TightBounds;
        bounds.Offset(key.SubPixel / 4f, 0f);
        bounds.Inflate(spread, spread);
        return (shape, SKRectI.Ceiling(bounds, outwards: true));
    }

    public void Paint(SKCanvas canvas, SKPath shape, in GlyphKey key)
    {
        canvas.Translate(key.SubPixel / 4f, 0f);
        paint.Style = key.Layer == GlyphLayer.Outline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        // A stroke is centred on the contour, so twice the width puts the full outline outside,
        // matching the spread in Measure.
        paint.StrokeWidth = 2f * OutlineWidth * key.PixelSize;
        using var blur = key.Layer == GlyphLayer.Shadow ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur * key.PixelSize) : null;
        paint.MaskFilter = blur;
        canvas.DrawPath(shape, paint);
        // The paint outlives the blur, which is disposed on return, so it must not keep it.
        paint.MaskFilter = null;
    }

    public void Dispose()
    {
        paint.Dispose();
        font.Dispose();
        foreach (var face in faces)
            face.Dispose();
    }
}
