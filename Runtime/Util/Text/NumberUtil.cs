using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Lattix.Util.Text;

/// <summary>Truth values, seeds and unsigned conversions.</summary>
public static class NumberUtil
{
    /// <summary>The same bits without a sign.</summary>
    public static uint GetUnsignedInt(int value) => unchecked((uint)value);

    /// <summary>The same bits without a sign.</summary>
    public static ulong GetUnsignedLong(long value) => unchecked((ulong)value);

    /// <summary>What formulas and conditions take for true: any number but 0.</summary>
    public static bool IsNonZero(double value) => value != 0.0 && !double.IsNaN(value);

    public static double ZeroForNaN(double value) => double.IsNaN(value) ? 0.0 : value;

    /// <summary>The number in [0, 1) at a position of a seed's random sequence.</summary>
    /// <param name="step">0 for the first.</param>
    public static float PrescribedRandom(int seed, int step)
    {
        var random = new Random(seed);
        for (; step > 0; step--)
            random.NextSingle();
        return random.NextSingle();
    }

    /// <summary>The same seed for the same text, on every machine.</summary>
    public static int GetSeedFromString(string input) =>
        BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
}
