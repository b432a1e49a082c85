using Engine.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Desktop.Drawing;

/// <summary>
/// Paints sprites and letters when they are first asked for, in the size in which the window shows them, and keeps them
/// on a few textures, so that a whole screen needs few draw calls.
/// </summary>
public sealed class Atlas : IAtlas, IDisposable
{
    /// <summary>The page count beyond which the atlas is cleared and refilled on demand. A page takes 16 MB.</summary>
    private const int UsualPages = 6;

    /// <summary>When the atlas is full again within this many frames, its page limit is raised.</summary>
    private const int SoonFrames = 600;

    /// <summary>Larger letters come in steps of <see cref="LargeStep"/> pixels and without places between pixels.</summary>
    private const int LargestExactLetter = 48;
    private const int LargeStep = 8;

    // What is shown larger is painted in this size and scaled, because graphics cards limit the size of a texture.
    private const int LargestLetter = 1024;
    private const float LargestSprite = 4096f;

    private readonly AtlasPages pages = new();
    private readonly GlyphPainter glyphPainter = new();
    private readonly Dictionary<GlyphKey, GlyphPicture> glyphs = [];
    private readonly Dictionary<(Sprite Sprite, int Pixels), SpritePicture> sprites = [];
    private readonly Dictionary<Sprite, AtlasRegion> makeshifts = [];
    private int mostPages = UsualPages;
    private long frame;
    private long clearedFrame = -SoonFrames;
    private long makeshiftFrame = long.MaxValue;

    public Atlas() => White = PaintWhite();

    public int Generation { get; private set; }

    public AtlasRegion White { get; private set; }

    /// <summary>Between two frames: makes room when it is short, and brings sprites whose size has settled to that size.</summary>
    public void BeginFrame()
    {
        frame++;
        if (pages.Count > mostPages)
            MakeRoom();
        else if (makeshiftFrame < frame - 1)
            (makeshiftFrame, Generation) = (long.MaxValue, Generation + 1);
    }

    public GlyphPicture Find(in GlyphKey glyph)
    {
        var key =
            glyph.PixelSize <= LargestExactLetter
                ? glyph
                : glyph with
                {
                    PixelSize = Math.Min(LargestLetter, (glyph.PixelSize + LargeStep - 1) / LargeStep * LargeStep),
                    SubPixel = 0,
                };
        return glyphs.TryGetValue(key, out var known) ? known : PaintLetter(key);
    }

    /// <summary>
    /// A new size is painted only once it has been requested in two frames. Until then another size is scaled, so that animations do not
    /// fill the pages.
    /// </summary>
    public AtlasRegion Find(Sprite sprite, float pixelsPerUnit)
    {
        var longerSide = Math.Max(sprite.Size.X, sprite.Size.Y);
        pixelsPerUnit = Math.Min(pixelsPerUnit, LargestSprite / longerSide);
        var key = (sprite, (int)MathF.Round(longerSide * pixelsPerUnit));
        var isKnown = sprites.TryGetValue(key, out var known);
        if (known.Region is { } painted)
            return painted;

        if (makeshifts.TryGetValue(sprite, out var other) && (!isKnown || known.FirstAsked == frame))
        {
            sprites[key] = new SpritePicture(null, frame);
            makeshiftFrame = frame;
            return other;
        }

        var region = PaintSprite(sprite, pixelsPerUnit);
        sprites[key] = new SpritePicture(region, frame);
        return makeshifts[sprite] = region;
    }

    public void Dispose()
    {
        pages.Dispose();
        glyphPainter.Dispose();
    }

    internal uint TextureOf(int page) => pages.TextureOf(page);

    private void MakeRoom()
    {
        if (frame - clearedFrame < SoonFrames)
            mostPages += UsualPages;

        clearedFrame = frame;
        pages.Clear();
        glyphs.Clear();
        sprites.Clear();
        makeshifts.Clear();
        White = PaintWhite();
        Generation++;
    }

    private GlyphPicture PaintLetter(in GlyphKey key)
    {
        // A large digit usually belongs to a counter, so paint all ten now and not one by one during a race.
        if (key.PixelSize > LargestExactLetter && glyphPainter.DigitsOf(key.Face) is var digits && digits.Contains(key.Glyph))
        {
            foreach (var digit in digits)
                glyphs[key with { Glyph = digit }] = PaintGlyph(key with { Glyph = digit });
            return glyphs[key];
        }

        return glyphs[key] = PaintGlyph(key);
    }

    private GlyphPicture PaintGlyph(GlyphKey key)
    {
        var (shape, room) = glyphPainter.Measure(key);
        if (shape is null)
            return new GlyphPicture(default, default, default, key.PixelSize);

        using (shape)
        {
            var region = pages.Paint(
                new Vector2(room.Width, room.Height),
                canvas =>
                {
                    canvas.Translate(-room.Left, -room.Top);
                    glyphPainter.Paint(canvas, shape, key);
                }
            );
            return new GlyphPicture(region, new Vector2(room.Left, -room.Bottom), new Vector2(room.Width, room.Height), key.PixelSize);
        }
    }

    private AtlasRegion PaintSprite(Sprite sprite, float pixelsPerUnit) =>
        pages.Paint(
            (sprite.Size + new Vector2(2f * sprite.Margin)) * pixelsPerUnit,
            canvas =>
            {
                canvas.Scale(pixelsPerUnit);
                canvas.Translate(sprite.Margin, sprite.Margin);
                try
                {
                    ((SkiaSprite)sprite).Paint(canvas);
                }
                catch (Exception failure)
                {
                    // Logged once, because the empty picture is kept like any other.
                    EngineLog.Exception(failure, sprite);
                }
            }
        );

    private AtlasRegion PaintWhite()
    {
        var region = pages.Paint(new Vector2(3f), canvas => canvas.Clear(SKColors.White));
        var middle = (region.UvMin + region.UvMax) / 2f;
        return region with { UvMin = middle, UvMax = middle };
    }

    /// <param name="Region">Null while the size was asked for in one frame only.</param>
    private readonly record struct SpritePicture(AtlasRegion? Region, long FirstAsked);
}
