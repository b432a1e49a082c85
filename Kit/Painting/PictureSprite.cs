/*
 * Turns pixels into a Skia image once, at construction, and draws that image stretched over the
 * sprite's size at each painting. The image is native memory, held until Dispose.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Kit.Painting;

/// <summary>A sprite made of pixels, such as a picture that was loaded.</summary>
public sealed class PictureSprite : SkiaSprite, IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly SKImage image;

    /// <summary>
    /// The bytes are copied, so later changes to them do not show in the sprite.
    /// </summary>
    public PictureSprite(string name, TexturePixels pixels, Borders border = default)
        : base(name, new Vector2(pixels.Width, pixels.Height), border) =>
        image = SKImage.FromPixelCopy(
            new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul),
            pixels.Bytes
        );

    public override void Paint(SKCanvas canvas) => canvas.DrawImage(image, SKRect.Create(Size.X, Size.Y), Smooth);

    public void Dispose() => image.Dispose();
}
