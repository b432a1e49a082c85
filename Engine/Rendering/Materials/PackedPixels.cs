/*
 * Deflates a picture's bytes in the constructor and restores them at the same size in Unpack.
 */
using System.IO.Compression;

namespace Engine.Rendering.Materials;

/// <summary>Compressed pixels. Painted surfaces shrink to a small part of their size.</summary>
internal sealed class PackedPixels
{
    private readonly int width;
    private readonly int height;
    private readonly byte[] bytes;

    public PackedPixels(TexturePixels pixels)
    {
        (width, height) = (pixels.Width, pixels.Height);
        using var target = new MemoryStream();
        // The packer must close before ToArray, because closing writes out its last block.
        using (var packer = new DeflateStream(target, CompressionLevel.Fastest))
            packer.Write(pixels.Bytes);
        bytes = target.ToArray();
    }

    public TexturePixels Unpack()
    {
        // Skipping the zero fill works because ReadExactly fills all bytes or throws; 2 by 2
        // pixels need 16.
        var pixels = new TexturePixels(width, height, GC.AllocateUninitializedArray<byte>(width * height * 4));
        using var unpacker = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        unpacker.ReadExactly(pixels.Bytes);
        return pixels;
    }
}
