using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Rendering.Materials;

public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>A picture that surfaces show.</summary>
public abstract class Texture(string name, int width, int height) : GraphicsAsset(name)
{
    public int Width { get; protected set; } = width;

    public int Height { get; protected set; } = height;

    public TextureWrap Wrap { get; init; }

    /// <summary>When set, the texture is sampled without filtering.</summary>
    public bool IsPixelated { get; init; }
}

/// <summary>Rows from top to bottom, four bytes R, G, B, A for each pixel, straight alpha.</summary>
public sealed record TexturePixels(int Width, int Height, byte[] Bytes)
{
    /// <summary>A vertically flipped copy, as OpenGL expects it.</summary>
    public TexturePixels Flipped()
    {
        var flipped = new byte[Bytes.Length];
        FlipInto(flipped, 0, Height);
        return this with { Bytes = flipped };
    }

    /// <summary>Half as wide and high, each pixel the average of four.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public TexturePixels Halved()
    {
        var (width, height) = (Math.Max(1, Width / 2), Math.Max(1, Height / 2));
        var (right, below) = (Width > 1 ? 1 : 0, Height > 1 ? Width : 0);
        var half = new TexturePixels(width, height, GC.AllocateUninitializedArray<byte>(width * height * 4));
        var from = MemoryMarshal.Cast<byte, uint>(Bytes);
        var to = MemoryMarshal.Cast<byte, uint>(half.Bytes.AsSpan());
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                // Two channels are summed at a time; the gaps between them hold the carries.
                const uint parts = 0xFF00FF;
                var i = (y * 2 * Width) + (x * 2);
                var (a, b, c, d) = (from[i], from[i + right], from[i + below], from[i + right + below]);
                var even = ((a & parts) + (b & parts) + (c & parts) + (d & parts) + 0x020002) >> 2;
                var odd = (((a >> 8) & parts) + ((b >> 8) & parts) + ((c >> 8) & parts) + ((d >> 8) & parts) + 0x020002) >> 2;
                to[(y * width) + x] = (even & parts) | ((odd & parts) << 8);
            }
        }

        return half;
    }

    /// <summary>Copies some rows in reverse order.</summary>
    public void FlipInto(Span<byte> target, int firstRow, int rows)
    {
        var row = Width * 4;
        for (var y = 0; y < rows; y++)
            Bytes.AsSpan((firstRow + y) * row, row).CopyTo(target[((rows - 1 - y) * row)..]);
    }
}

/// <summary>A texture made of pixels that were painted or loaded.</summary>
public sealed class PaintedTexture(string name, TexturePixels pixels) : Texture(name, pixels.Width, pixels.Height)
{
    private TexturePixels[]? levels;

    public TexturePixels Pixels { get; private set; } = pixels;

    /// <summary>When set, the texture has mipmaps.</summary>
    public bool HasMips { get; init; } = true;

    /// <summary>When set, the pixels are released after their upload, to save memory.</summary>
    public bool IsOnlyDrawn { get; init; }

    /// <summary>
    /// The pixels and their mipmaps. Read this on the background thread that paints, so that the first frame need not compute them.
    /// </summary>
    public IReadOnlyList<TexturePixels> Levels => levels ??= MakeLevels();

    /// <summary>True once the pixels have been uploaded and released.</summary>
    public bool IsReleased => Pixels.Bytes.Length == 0;

    public void Replace(TexturePixels pixels)
    {
        (Pixels, levels) = (pixels, null);
        (Width, Height) = (pixels.Width, pixels.Height);
        MarkChanged();
    }

    /// <summary>Called by the renderer after it has uploaded all levels.</summary>
    public void Release()
    {
        if (IsOnlyDrawn)
            (Pixels, levels) = (new TexturePixels(Width, Height, []), null);
    }

    private TexturePixels[] MakeLevels()
    {
        var made = new List<TexturePixels> { Pixels };
        while (HasMips && Math.Max(made[^1].Width, made[^1].Height) > 1)
            made.Add(made[^1].Halved());
        return [.. made];
    }
}

/// <summary>A texture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>
    /// Six square pictures of the given size, looking along x, -x and y, above them -y, z and -z. The sky shader "CubeSky" shows them.
    /// </summary>
    public bool IsCube { get; init; }

    /// <summary>Holds light brighter than white.</summary>
    public bool IsHdr { get; init; }
}
