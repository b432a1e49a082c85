/*
 * Paints a laid-out text as textured quads, from back to front: shadow, outline, bars, letters,
 * icons. Each letter becomes an atlas key, and the picture found for it is placed relative to the
 * pen. Upright text near its painted size is snapped to window pixels to stay sharp; other text is
 * scaled from the picture. A gradient splits a letter into several quads.
 */
using Engine.Text;
using Engine.UI;

namespace Engine.Drawing;

public sealed partial class Painter
{
    /// <summary>Letters are drawn exactly as painted, on whole pixels, when their size differs by no more than this.</summary>
    private const float SameSize = 0.06f;

    /// <param name="corner">The upper left corner of the text's box.</param>
    public void Draw(TextLayout text, Vector2 corner, Color color, TextLook? look = null)
    {
        // The text's alpha multiplies that of the shadow and the outline, so they fade with it:
        // 0.5 under a text at 0.5 gives 0.25.
        if (look?.Shadow is { } shadow)
            DrawLetters(text, corner + look.ShadowOffset, shadow.WithAlpha(shadow.A * color.A), GlyphLayer.Shadow, null);
        if (look?.Outline is { } outline)
            DrawLetters(text, corner, outline.WithAlpha(outline.A * color.A), GlyphLayer.Outline, null);

        for (var i = 0; i < text.Bars.Count; i++)
        {
            var bar = text.Bars[i];
            Fill(OnWholePixels(Moved(bar.Area, corner)), bar.Color.On(color));
        }

        DrawLetters(text, corner, color, GlyphLayer.Fill, look?.Gradient);

        for (var i = 0; i < text.Icons.Count; i++)
        {
            var icon = text.Icons[i];
            Draw(icon.Icon, OnWholePixels(Moved(icon.Area, corner)), icon.Color.On(color));
        }
    }

    private void DrawLetters(TextLayout text, Vector2 corner, Color color, GlyphLayer layer, Gradient? gradient)
    {
        for (var i = 0; i < text.Glyphs.Count; i++)
        {
            var glyph = text.Glyphs[i];
            // Only the fill takes a letter's own colour; shadow and outline have one colour for
            // the whole text.
            var own = layer == GlyphLayer.Fill ? glyph.Color.On(color) : color;
            DrawLetter(glyph, corner + glyph.Position, own, layer, gradient);
        }
    }

    private void DrawLetter(in PlacedGlyph glyph, Vector2 pen, Color color, GlyphLayer layer, Gradient? gradient)
    {
        var pixels = glyph.Size * canvasScale;
        var paintedPixels = Math.Max(1, (int)MathF.Round(pixels * PaintedStretch(stretch)));
        // Hundredths, so a lean of 0.2 becomes 20; the clamp keeps the value within an sbyte.
        var lean = (sbyte)Math.Clamp(MathF.Round(glyph.Lean * 100f), -100f, 100f);
        var key = new GlyphKey(glyph.Face, glyph.Glyph, paintedPixels, layer, 0, lean);

        // 16.4 wanted pixels against 16 painted differ by 0.025 and are snapped; 5.4 against 5
        // differ by 0.08 and are scaled.
        var isPaintedSize = IsUpright && MathF.Abs((pixels * stretch / paintedPixels) - 1f) < SameSize;
        if (isPaintedSize)
            pen = OnWholePixels(pen, ref key);

        // The atlas may return a nearby size, so the scale below depends on the size it painted,
        // not the one asked for: a glyph of size 20 from a 40 pixel picture gets 0.5 units per
        // pixel.
        var picture = atlas.Find(key);
        if (picture.Size.X <= 0f)
            return;

        // What a pixel of the picture measures in the caller's units.
        var unit = isPaintedSize && picture.PixelSize == paintedPixels ? 1f / transform.M11 : glyph.Size / picture.PixelSize;
        var place = pen + (picture.Offset * unit);
        var area = new Rect(place.X, place.Y, picture.Size.X * unit, picture.Size.Y * unit);
        if (gradient is null)
            SetQuad(Add(1, picture.Region.Page), area, picture.Region.UvMin, picture.Region.UvMax, color, color);
        else
            DrawShaded(picture.Region, area, color, gradient, pen.Y, glyph.Size * TextLayout.CapitalHeight);
    }

    /// <summary>Snaps a glyph to whole pixels vertically. Small glyphs have four subpixel positions horizontally.</summary>
    private Vector2 OnWholePixels(Vector2 pen, ref GlyphKey key)
    {
        var pixel = Vector2.Transform(pen, transform);
        // At 10.6 this gives 42 quarters: column 10 and subpixel 2. At 10.9 it gives 44, which
        // carries over to column 11 and subpixel 0. Floor keeps the remainder between 0 and 3 for
        // negative positions as well.
        var quarters = MathF.Round(pixel.X * 4f);
        var column = MathF.Floor(quarters / 4f);
        key = key with { SubPixel = (byte)(quarters - (column * 4f)) };
        // Undoes the transform by its offset and M11 alone, which is why the caller checks
        // IsUpright first.
        return (new Vector2(column, MathF.Round(pixel.Y)) - transform.Translation) / transform.M11;
    }

    /// <summary>Snaps a shape within a text to whole pixels, keeping it at least one pixel thick.</summary>
    private Rect OnWholePixels(Rect area)
    {
        if (!IsUpright)
            return area;

        var corner = Vector2.Transform(new Vector2(area.X, area.Y), transform);
        var (left, bottom) = (MathF.Round(corner.X), MathF.Round(corner.Y));
        // The size is rounded apart from the corner, so equal bars stay equally thick wherever
        // they lie.
        var (width, height) = (MathF.Round(area.Width * transform.M11), MathF.Round(area.Height * transform.M11));
        var place = (new Vector2(left, bottom) - transform.Translation) / transform.M11;
        return new Rect(place.X, place.Y, Math.Max(1f, width) / transform.M11, Math.Max(1f, height) / transform.M11);
    }

    /// <summary>Cuts the letter at the gradient's stops, so that each piece runs evenly from one colour to the next.</summary>
    private void DrawShaded(AtlasRegion region, Rect area, Color color, Gradient gradient, float baseline, float height)
    {
        var bottom = area.Y;
        // The extra last pass fills from the highest stop to the top. With the baseline at 0,
        // height 10, an area from -2 to 12 and stops at 0 and 1, the pieces are -2 to 0, 0 to 10
        // and 10 to 12.
        for (var stop = 0; stop <= gradient.Stops.Count; stop++)
        {
            var cut = stop == gradient.Stops.Count ? area.Top : Math.Min(area.Top, baseline + (gradient.Stops[stop].At * height));
            if (cut <= bottom)
                continue;

            var piece = new Rect(area.X, bottom, area.Width, cut - bottom);
            // The texture is cut at the same fractions as the area, so the pieces join without
            // distorting the letter.
            var (from, to) = ((piece.Y - area.Y) / area.Height, (piece.Top - area.Y) / area.Height);
            var uvMin = region.UvMin with { Y = float.Lerp(region.UvMin.Y, region.UvMax.Y, from) };
            var uvMax = region.UvMax with { Y = float.Lerp(region.UvMin.Y, region.UvMax.Y, to) };
            var lower = color * gradient.Evaluate((piece.Y - baseline) / height);
            var upper = color * gradient.Evaluate((piece.Top - baseline) / height);
            SetQuad(Add(1, region.Page), piece, uvMin, uvMax, lower, upper);
            bottom = cut;
        }
    }

    private static Rect Moved(Rect area, Vector2 by) => area with { X = area.X + by.X, Y = area.Y + by.Y };
}
