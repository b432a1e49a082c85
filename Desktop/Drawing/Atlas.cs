using System.Runtime.InteropServices;
using Engine.Drawing;
using PDLX.Content.Art;
using SkiaSharp;

namespace PDLX.Desktop.Drawing;

/// <summary>
/// Paints sprites and letters when they are first asked for, in the size in which the window shows them, and keeps them
/// on a few textures, so that a whole screen needs few draw calls.
/// </summary>
public sealed class Atlas : IAtlas, IDisposable
{
    /// <summary>Beyond this everything is thrown away and painted again as needed; a page takes 16 MB.</summary>
    private const int UsualPages = 6;

    /// <summary>When they are full again this soon, the game needs more of them.</summary>
    private const int SoonFrames = 600;

    /// <summary>Larger letters come in steps of <see cref="LargeStep"/> pixels and without places between pixels.</summary>
    private const int LargestExactLetter = 48;
    private const int LargeStep = 8;

    private readonly GlyphPainter glyphPainter = new();
    private readonly List<AtlasPage> pages = [];
    private readonly Dictionary<GlyphKey, GlyphPicture> glyphs = [];
    private readonly Dictionary<Sprite, List<SpritePicture>> sprites = new(ReferenceEqualityComparer.Instance);
    private int mostPages = UsualPages;
    private long frame;
    private long clearedFrame = -SoonFrames;
    private long lastMakeshiftFrame = -1;
    private bool hasMakeshifts;

    public Atlas() => White = PaintWhite();

    public int Generation { get; private set; }

    public AtlasRegion White { get; private set; }

    /// <summary>Between two frames: makes room when it is short, and brings sprites whose size has settled to that size.</summary>
    public void BeginFrame()
    {
        frame++;
        if (pages.Count > mostPages)
            MakeRoom();
        else if (hasMakeshifts && lastMakeshiftFrame < frame - 1)
            (hasMakeshifts, Generation) = (false, Generation + 1);
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Dispose();
        glyphPainter.Dispose();
    }

    internal uint TextureOf(int page) => pages[page].Texture;

    private void MakeRoom()
    {
        if (frame - clearedFrame < SoonFrames)
            mostPages += UsualPages;

        clearedFrame = frame;
        foreach (var page in pages)
            page.Dispose();
        pages.Clear();
        glyphs.Clear();
        sprites.Clear();
        White = PaintWhite();
        Generation++;
    }

    // Letters

    public GlyphPicture Find(in GlyphKey asked)
    {
        var key = asked.PixelSize <= LargestExactLetter ? asked
            : asked with { PixelSize = (asked.PixelSize + LargeStep - 1) / LargeStep * LargeStep, SubPixel = 0 };
        return glyphs.TryGetValue(key, out var known) ? known : PaintLetter(key);
    }

    private GlyphPicture PaintLetter(in GlyphKey key)
    {
        // Whoever shows a large digit will count: the others come along now, and not one by one in the middle of a race.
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
            var region = Paint(new Vector2(room.Width, room.Height), canvas =>
            {
                canvas.Translate(-room.Left, -room.Top);
                glyphPainter.Paint(canvas, shape, key);
            });
            return new GlyphPicture(region, new Vector2(room.Left, -room.Bottom), new Vector2(room.Width, room.Height), key.PixelSize);
        }
    }

    // Sprites

    /// <summary>
    /// A new size is painted when it is asked for in two frames. What grows or shrinks meanwhile shows the picture that
    /// comes nearest, so that no animation fills the pages.
    /// </summary>
    public AtlasRegion Find(Sprite sprite, float pixelsPerUnit)
    {
        if (sprite is not SkiaSprite painted)
            return White;

        if (!sprites.TryGetValue(sprite, out var pictures))
            sprites[sprite] = pictures = [];

        var pixels = (int)MathF.Round(Math.Max(sprite.Size.X, sprite.Size.Y) * pixelsPerUnit);
        var (nearest, asked) = (-1, -1);
        for (var i = 0; i < pictures.Count; i++)
        {
            if (pictures[i].Pixels == pixels)
                asked = i;
            if (pictures[i].Region is not null && (nearest < 0 || Distance(pictures[i], pixels) < Distance(pictures[nearest], pixels)))
                nearest = i;
        }

        if (asked >= 0 && pictures[asked].Region is { } region)
            return region;
        if (nearest >= 0 && (asked < 0 || pictures[asked].FirstAsked == frame))
        {
            if (asked < 0)
                pictures.Add(new SpritePicture(pixels, null, frame));
            (hasMakeshifts, lastMakeshiftFrame) = (true, frame);
            return pictures[nearest].Region!.Value;
        }

        var picture = new SpritePicture(pixels, PaintSprite(painted, pixelsPerUnit), frame);
        if (asked >= 0)
            pictures[asked] = picture;
        else
            pictures.Add(picture);
        return picture.Region!.Value;
    }

    private static int Distance(in SpritePicture picture, int pixels) => Math.Abs(picture.Pixels - pixels);

    private AtlasRegion PaintSprite(SkiaSprite sprite, float pixelsPerUnit) =>
        Paint((sprite.Size + new Vector2(2f * sprite.Margin)) * pixelsPerUnit, canvas =>
        {
            canvas.Scale(pixelsPerUnit);
            canvas.Translate(sprite.Margin, sprite.Margin);
            try
            {
                sprite.Paint(canvas);
            }
            catch (Exception failure)
            {
                // Logged once, because the empty picture is kept like any other.
                EngineLog.Exception(failure, sprite);
            }
        });

    private AtlasRegion PaintWhite()
    {
        var region = Paint(new Vector2(3f), canvas => canvas.Clear(SKColors.White));
        var middle = (region.UvMin + region.UvMax) / 2f;
        return region with { UvMin = middle, UvMax = middle };
    }

    // Pages

    /// <summary>Paints onto a free place, with a clear pixel around, so that neighbours never shine through.</summary>
    private unsafe AtlasRegion Paint(Vector2 size, Action<SKCanvas> paint)
    {
        var (width, height) = ((int)MathF.Ceiling(size.X - 0.01f) + 2, (int)MathF.Ceiling(size.Y - 0.01f) + 2);
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = NativeMemory.AllocZeroed((nuint)info.BytesSize64);
        try
        {
            using (var surface = SKSurface.Create(info, (nint)pixels, info.RowBytes))
            {
                surface.Canvas.ClipRect(SKRect.Create(1f, 1f, width - 2f, height - 2f));
                surface.Canvas.Translate(1f, 1f);
                paint(surface.Canvas);
            }

            var (page, place) = Reserve(width, height);
            pages[page].Write(place, width, height, pixels);
            var corner = new Vector2(place.X + 1f, place.Y + 1f);
            var pageSize = pages[page].Size;
            return new AtlasRegion(
                page, new Vector2(corner.X, corner.Y + size.Y) / pageSize, new Vector2(corner.X + size.X, corner.Y) / pageSize, size);
        }
        finally
        {
            NativeMemory.Free(pixels);
        }
    }

    private (int Page, (int X, int Y) Place) Reserve(int width, int height)
    {
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            if (pages[i].TryReserve(width, height, out var free))
                return (i, free);
        }

        pages.Add(new AtlasPage(Math.Max(AtlasPage.UsualSize, Math.Max(width, height))));
        pages[^1].TryReserve(width, height, out var place);
        return (pages.Count - 1, place);
    }

    /// <param name="Pixels">Length of the longer side.</param>
    /// <param name="Region">Null while the size was asked for once only.</param>
    private readonly record struct SpritePicture(int Pixels, AtlasRegion? Region, long FirstAsked);
}
