using System.Buffers.Binary;

namespace Lattix.Util.Maths;

/// <summary>Random numbers of 64 bits.</summary>
public static class RandomExtensionMethods
{
    /// <summary>Any number but the largest.</summary>
    public static long NextLong(this Random random) => random.NextLong(long.MinValue, long.MaxValue);

    public static long NextLong(this Random random, long max) => random.NextLong(0, max);

    /// <param name="max">Is itself never drawn.</param>
    public static long NextLong(this Random random, long min, long max)
    {
        if (min >= max)
            throw new ArgumentOutOfRangeException(nameof(max), "max must be > min!");

        // The numbers above the last whole multiple of the range would make the lowest results more likely.
        var range = unchecked((ulong)(max - min));
        var limit = ulong.MaxValue / range * range;
        var dividesAll = ulong.MaxValue % range == range - 1;
        Span<byte> bytes = stackalloc byte[sizeof(ulong)];
        ulong drawn;
        do
        {
            random.NextBytes(bytes);
            drawn = BinaryPrimitives.ReadUInt64LittleEndian(bytes);
        } while (!dividesAll && drawn >= limit);

        return unchecked((long)(drawn % range) + min);
    }
}
