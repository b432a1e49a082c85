using Engine.Rendering.Materials;
using Engine.Text;
using Engine.UI;

namespace Engine.Drawing;

/// <summary>
/// Puts shapes, sprites and texts into a draw list. Whoever paints sets the transform, the clip and the tint; they hold
/// until changed. Nothing here allocates.
/// </summary>
public sealed class Painter(DrawList list, IAtlas atlas)
{
    /// <summary>Letters are drawn exactly as painted, on whole pixels, when their size differs by no more than this.</summary>
    private const float SameSize = 0.06f;

    private Matrix3x2 transform = Matrix3x2.Identity;
    private float canvasScale = 1f;
    private float stretch = 1f;
    private uint effect;

    public IAtlas Atlas => atlas;

    /// <summary>From the caller's units to pixels of the window, y up.</summary>
    public Matrix3x2 Transform
    {
        get => transform;
        set
        {
            transform = value;
            MeasureStretch();
        }
    }

    /// <summary>Pixels per unit while nothing is scaled. Pictures are painted for it, so that a growing dialog needs no new ones.</summary>
    public float CanvasScale
    {
        get => canvasScale;
        set
        {
            canvasScale = value;
            MeasureStretch();
        }
    }

    public ClipShape? Clip { get; set; }

    /// <summary>Multiplies every colour.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <param name="greyscale">0 keeps the colours, 1 takes them away.</param>
    /// <param name="light">1 adds the colours to what lies behind, as light does; 0 covers it.</param>
    public void SetEffect(float greyscale, float light = 0f) => effect = Part(greyscale) | (Part(light) << 8);

    public void Reset()
    {
        (Transform, CanvasScale) = (Matrix3x2.Identity, 1f);
        (Clip, Tint, effect) = (null, Color.White, 0);
    }

    // Building blocks for shapes of one's own

    /// <summary>Room for quads from an atlas page. The corners of each: lower left, upper left, upper right, lower right.</summary>
    public Span<UiVertex> Add(int quads, int page) => list.Add(quads, page, Clip);

    public Span<UiVertex> Add(int quads, Texture texture) => list.Add(quads, 0, Clip, texture);

    public UiVertex Vertex(Vector2 point, Vector2 uv, Color color) =>
        new(Vector2.Transform(point, transform), uv, (color * Tint).ToPremultipliedBytes(), effect);

    /// <summary>The sprite's picture in the size that the transform calls for.</summary>
    public AtlasRegion Find(Sprite sprite) => atlas.Find(sprite, canvasScale * PaintedStretch(stretch));

    /// <summary>The sprite's picture in the size that an area calls for.</summary>
    public AtlasRegion Find(Sprite sprite, Rect area)
    {
        // The bigger side decides, so that a picture is made smaller rather than larger.
        var size = sprite.Border.IsNone ? Math.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y) : 1f;
        return atlas.Find(sprite, canvasScale * size * PaintedStretch(stretch));
    }

    // Shapes

    public void Fill(Rect area, Color color) => Fill(area, color, color);

    public void Fill(Rect area, Color bottom, Color top)
    {
        var white = atlas.White;
        SetQuad(Add(1, white.Page), area, white.UvMin, white.UvMax, bottom, top);
    }

    public void Draw(Texture texture, Rect area, Color color) => Draw(texture, area, new Rect(0f, 0f, 1f, 1f), color);

    /// <param name="part">Which part of the texture, in fractions of it, y up.</param>
    public void Draw(Texture texture, Rect area, Rect part, Color color)
    {
        SetQuad(Add(1, texture), area, new Vector2(part.X, part.Y), new Vector2(part.Right, part.Top), color, color);
    }

    // Sprites

    /// <summary>Fills the area; a sprite with borders keeps their width and stretches only what lies between.</summary>
    public void Draw(Sprite sprite, Rect area, Color color)
    {
        var region = Find(sprite, area);
        Span<SpritePart> parts = stackalloc SpritePart[SpritePart.Most];
        parts = parts[..SpritePart.Cut(sprite, region, area, parts)];
        var quads = Add(parts.Length, region.Page);
        for (var i = 0; i < parts.Length; i++)
            SetQuad(quads[(i * 4)..], parts[i].Area, parts[i].UvMin, parts[i].UvMax, color, color);
    }

    // Text

    /// <param name="corner">The upper left corner of the text's box.</param>
    public void Draw(TextLayout text, Vector2 corner, Color color, TextLook? look = null)
    {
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

    private void DrawLetters(TextLayout text, Vector2 corner, Color color, GlyphLayer layer, LetterGradient? gradient)
    {
        for (var i = 0; i < text.Glyphs.Count; i++)
        {
            var glyph = text.Glyphs[i];
            var own = layer == GlyphLayer.Fill ? glyph.Color.On(color) : color;
            DrawLetter(glyph, corner + glyph.Position, own, layer, gradient);
        }
    }

    private void DrawLetter(in PlacedGlyph glyph, Vector2 pen, Color color, GlyphLayer layer, LetterGradient? gradient)
    {
        var pixels = glyph.Size * canvasScale;
        var paintedPixels = Math.Max(1, (int)MathF.Round(pixels * PaintedStretch(stretch)));
        var lean = (sbyte)Math.Clamp(MathF.Round(glyph.Lean * 100f), -100f, 100f);
        var key = new GlyphKey(glyph.Face, glyph.Glyph, paintedPixels, layer, 0, lean);

        var isPaintedSize = IsUpright && MathF.Abs((pixels * stretch / paintedPixels) - 1f) < SameSize;
        if (isPaintedSize)
            pen = OnWholePixels(pen, ref key);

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

    /// <summary>Letters look crisp when they stand on a whole row of pixels; sideways small ones know four places within a pixel.</summary>
    private Vector2 OnWholePixels(Vector2 pen, ref GlyphKey key)
    {
        var pixel = Vector2.Transform(pen, transform);
        var quarters = MathF.Round(pixel.X * 4f);
        var column = MathF.Floor(quarters / 4f);
        key = key with { SubPixel = (byte)(quarters - (column * 4f)) };
        return (new Vector2(column, MathF.Round(pixel.Y)) - transform.Translation) / transform.M11;
    }

    /// <summary>Small shapes beside letters are as crisp as those; nothing gets thinner than a pixel.</summary>
    private Rect OnWholePixels(Rect area)
    {
        if (!IsUpright)
            return area;

        var corner = Vector2.Transform(new Vector2(area.X, area.Y), transform);
        var (left, bottom) = (MathF.Round(corner.X), MathF.Round(corner.Y));
        var (width, height) = (MathF.Round(area.Width * transform.M11), MathF.Round(area.Height * transform.M11));
        var place = (new Vector2(left, bottom) - transform.Translation) / transform.M11;
        return new Rect(place.X, place.Y, Math.Max(1f, width) / transform.M11, Math.Max(1f, height) / transform.M11);
    }

    /// <summary>Cuts the letter at the gradient's stops, so that each piece runs evenly from one colour to the next.</summary>
    private void DrawShaded(AtlasRegion region, Rect area, Color color, LetterGradient gradient, float baseline, float height)
    {
        var bottom = area.Y;
        for (var stop = gradient.Stops.Count - 1; stop >= -1; stop--)
        {
            var cut = stop < 0 ? area.Top : Math.Min(area.Top, baseline + ((1f - gradient.Stops[stop].At) * height));
            if (cut <= bottom)
                continue;

            var piece = new Rect(area.X, bottom, area.Width, cut - bottom);
            var (from, to) = ((piece.Y - area.Y) / area.Height, (piece.Top - area.Y) / area.Height);
            var uvMin = region.UvMin with { Y = float.Lerp(region.UvMin.Y, region.UvMax.Y, from) };
            var uvMax = region.UvMax with { Y = float.Lerp(region.UvMin.Y, region.UvMax.Y, to) };
            var lower = color * gradient.ColorAt(1f - ((piece.Y - baseline) / height));
            var upper = color * gradient.ColorAt(1f - ((piece.Top - baseline) / height));
            SetQuad(Add(1, region.Page), piece, uvMin, uvMax, lower, upper);
            bottom = cut;
        }
    }

    private bool IsUpright => transform is { M12: 0f, M21: 0f, M11: > 0f } && transform.M11 == transform.M22;

    private void MeasureStretch()
    {
        stretch = new Vector2(transform.M21, transform.M22).Length() / canvasScale;
        if (MathF.Abs(stretch - 1f) < 0.001f)
            stretch = 1f;
    }

    /// <summary>Whatever grows and shrinks shows pictures of a few sizes, scaled; halves are near enough.</summary>
    private static float PaintedStretch(float stretch) => Math.Max(0.5f, MathF.Round(stretch * 2f) / 2f);

    private void SetQuad(Span<UiVertex> quad, Rect area, Vector2 uvMin, Vector2 uvMax, Color bottom, Color top)
    {
        quad[0] = Vertex(new Vector2(area.X, area.Y), uvMin, bottom);
        quad[1] = Vertex(new Vector2(area.X, area.Top), new Vector2(uvMin.X, uvMax.Y), top);
        quad[2] = Vertex(new Vector2(area.Right, area.Top), uvMax, top);
        quad[3] = Vertex(new Vector2(area.Right, area.Y), new Vector2(uvMax.X, uvMin.Y), bottom);
    }

    private static Rect Moved(Rect area, Vector2 by) => area with { X = area.X + by.X, Y = area.Y + by.Y };

    private static uint Part(float value) => (uint)((Math.Clamp(value, 0f, 1f) * 255f) + 0.5f);
}
