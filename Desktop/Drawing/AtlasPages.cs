using System.Runtime.InteropServices;
using Engine.Drawing;
using SkiaSharp;

namespace PDLX.Desktop.Drawing;

/// <summary>The textures of the atlas. Each picture is painted once, onto the next free place.</summary>
internal sealed class AtlasPages : IDisposable
{
    private readonly List<AtlasPage> pages = [];

    public int Count => pages.Count;

    public uint TextureOf(int page) => pages[page].Texture;

    /// <summary>Leaves a transparent pixel around the picture, so that filtering does not pick up its neighbours.</summary>
    public unsafe AtlasRegion Paint(Vector2 size, Action<SKCanvas> paint)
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
            var (left, top) = (place.X + 1f, place.Y + 1f);
            var whole = pages[page].Size;
            return new AtlasRegion(page, new Vector2(left, top + size.Y) / whole, new Vector2(left + size.X, top) / whole, size);
        }
        finally
        {
            NativeMemory.Free(pixels);
        }
    }

    public void Clear()
    {
        foreach (var page in pages)
            page.Dispose();
        pages.Clear();
    }

    public void Dispose() => Clear();

    private (int Page, (int X, int Y) Place) Reserve(int width, int height)
    {
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            if (pages[i].TryReserve(width, height, out var free))
                return (i, free);
        }

        // A picture that is larger than a page gets one of its own size.
        var isLarge = width > AtlasPage.UsualWidth || height > AtlasPage.UsualHeight;
        pages.Add(isLarge ? new AtlasPage(width, height) : new AtlasPage(AtlasPage.UsualWidth, AtlasPage.UsualHeight));
        pages[^1].TryReserve(width, height, out var place);
        return (pages.Count - 1, place);
    }
}
