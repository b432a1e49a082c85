/*
 * Paints a 256 x 256 texture whose channels come from the same chain: Clouds adds up layers of
 * Soft, which blends the values that Hash gives to the corners of a grid. Nothing depends on
 * chance or on neighbouring pixels, so the picture is the same on each run and its rows can be
 * painted in parallel.
 */
using System.Runtime.CompilerServices;
using Engine.Rendering.Materials;

namespace PDLX.Desktop.Rendering;

/// <summary>
/// The noise that concrete, smoke, clouds and lacquer are made from. It repeats without a seam: red and green are two kinds of soft
/// clouds, blue is coarse, alpha is different in every pixel.
/// </summary>
internal static class NoisePicture
{
    private const int Size = 256;

    public static PaintedTexture Paint()
    {
        var bytes = new byte[Size * Size * 4];
        Parallel.For(
            0,
            Size,
            y =>
            {
                for (var x = 0; x < Size; x++)
                {
                    var i = ((y * Size) + x) * 4;
                    // The arguments are cells across the picture, octaves and seed. Octaves step
                    // the seed by 7, so red uses 1, 8, 15 and so on, and no two channels share a
                    // grid.
                    bytes[i] = ToByte(Clouds(x, y, 4, 5, 1));
                    bytes[i + 1] = ToByte(Clouds(x, y, 8, 5, 2));
                    bytes[i + 2] = ToByte(Clouds(x, y, 3, 2, 3));
                    bytes[i + 3] = (byte)(Hash(x, y, 4) * 255f);
                }
            }
        );
        return new PaintedTexture("noise", new TexturePixels(Size, Size, bytes)) { Wrap = TextureWrap.Repeat };
    }

    /// <summary>
    /// Averaged noise crowds around the middle, so contrast is stretched there: 0.5 stays, 0.7
    /// becomes 0.88, and values beyond about 0.24 and 0.76 are cut off.
    /// </summary>
    private static byte ToByte(float value) => (byte)(Math.Clamp(((value - 0.5f) * 1.9f) + 0.5f, 0f, 1f) * 255f);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Clouds(int x, int y, int cells, int octaves, int seed)
    {
        var (sum, weight, total) = (0f, 1f, 0f);
        for (var octave = 0; octave < octaves; octave++)
        {
            // Cells double with each octave and stay a whole number, which the seamless repeat
            // relies on. Dividing by the total weight keeps the result between 0 and 1.
            sum += Soft(x, y, cells << octave, seed + (octave * 7)) * weight;
            total += weight;
            weight *= 0.55f;
        }

        return sum / total;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Soft(int x, int y, int cells, int seed)
    {
        var (u, v) = (x * cells / (float)Size, y * cells / (float)Size);
        var (column, row) = ((int)u, (int)v);
        var (s, t) = (Ease(u - column), Ease(v - row));
        // The last cell borrows its far corners from the first one, so opposite edges of the
        // picture meet.
        var (right, above) = ((column + 1) % cells, (row + 1) % cells);
        return float.Lerp(
            float.Lerp(Hash(column, row, seed), Hash(right, row, seed), s),
            float.Lerp(Hash(column, above, seed), Hash(right, above, seed), s),
            t
        );

        static float Ease(float value) => value * value * (3f - (2f * value));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Hash(int x, int y, int seed)
    {
        // The products overflow on purpose and wrap around; in a checked context they would throw.
        var mixed = (uint)((x * 374761393) + (y * 668265263) + (seed * 1274126177));
        mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
        return ((mixed ^ (mixed >> 16)) & 0xFFFFFF) / (float)0xFFFFFF;
    }
}
