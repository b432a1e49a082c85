/*
 * Decodes picture files into pixels through Skia and wraps pixels as sprites; bytes it cannot read
 * give null.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;
using SkiaSharp;

namespace PDLX.Content.Art;

/// <inheritdoc/>
public sealed class PictureMaker : IPictureMaker
{
    public TexturePixels? Decode(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null)
            return null;

        // PictureSprite declares its bytes in this same layout, so change both together or colours
        // come out wrong.
        var info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul);
        var pixels = new TexturePixels(info.Width, info.Height, new byte[info.BytesSize]);
        unsafe
        {
            // Pinned while Skia writes into the array. A file cut short gives null too.
            fixed (byte* bytes = pixels.Bytes)
                return codec.GetPixels(info, (nint)bytes) == SKCodecResult.Success ? pixels : null;
        }
    }

    public Sprite CreateSprite(string name, TexturePixels pixels, Borders border = default) => new PictureSprite(name, pixels, border);
}
