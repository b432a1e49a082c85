using Engine.Drawing;
using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>A sprite that can be painted at any size.</summary>
public abstract class SkiaSprite(string name, Vector2 size, Borders border = default) : Sprite(name, size, border)
{
    /// <summary>Paints in units, y down, the picture's upper left corner being the origin. The margin lies outside.</summary>
    public abstract void Paint(SKCanvas canvas);

    /// <summary>The picture without its margin, for uses outside the UI.</summary>
    public TexturePixels ToPixels(float pixelsPerUnit)
    {
        var (width, height) = ((int)(Size.X * pixelsPerUnit), (int)(Size.Y * pixelsPerUnit));
        var pixels = new TexturePixels(width, height, new byte[width * height * 4]);
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(pixelsPerUnit);
        Paint(surface.Canvas);

        using var image = surface.Snapshot();
        unsafe
        {
            fixed (byte* bytes = pixels.Bytes)
                image.ReadPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)bytes);
        }

        return pixels;
    }
}
