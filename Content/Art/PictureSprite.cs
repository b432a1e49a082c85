using Engine.Drawing;
using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Content.Art;

/// <summary>A sprite made of pixels, such as a picture that was loaded.</summary>
public sealed class PictureSprite : SkiaSprite, IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly SKImage image;

    private PictureSprite(string name, SKImage image, Borders border) : base(name, new Vector2(image.Width, image.Height), border) =>
        this.image = image;

    public PictureSprite(string name, TexturePixels pixels, Borders border = default)
        : this(name, SKImage.FromPixelCopy(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels.Bytes), border)
    {
    }

    /// <summary>Decodes PNG, JPEG or WebP; null when the bytes are no such picture.</summary>
    public static PictureSprite? Decode(string name, ReadOnlySpan<byte> file, Borders border = default)
    {
        // Decoded at once: it can fail, and drawing must not wait for it.
        using var encoded = SKImage.FromEncodedData(file);
        return encoded?.ToRasterImage(ensurePixelData: true) is { } image ? new PictureSprite(name, image, border) : null;
    }

    public override void Paint(SKCanvas canvas) => canvas.DrawImage(image, SKRect.Create(Size.X, Size.Y), Smooth);

    public void Dispose() => image.Dispose();
}
