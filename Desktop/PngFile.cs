using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Desktop;

/// <summary>Keeps a picture for people to look at.</summary>
internal static class PngFile
{
    private const int BestQuality = 100;

    public static void Write(string path, TexturePixels pixels)
    {
        // What stands behind the window is no part of the picture, so its transparency does not count.
        var format = new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(format, pixels.Bytes);
        using var data = image.Encode(SKEncodedImageFormat.Png, BestQuality);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
