using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Rendering.Materials;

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
