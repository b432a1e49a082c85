namespace Lattix.Util.Maths;

/// <summary>Draws exactly the numbers that Java's own generator draws from the same seed.</summary>
public sealed class JavaRandom
{
    private const long Multiplier = 0x5DEECE66D;
    private const long Addend = 11;
    private const int StateBits = 48;
    private const long StateMask = (1L << StateBits) - 1;

    public JavaRandom(long seed) => SetSeed(seed);

    /// <summary>The state, not the number that it was made from.</summary>
    public long Seed { get; private set; }

    public void SetSeed(long seed) => Seed = (seed ^ Multiplier) & StateMask;

    public int Next(int bits)
    {
        Seed = unchecked((Seed * Multiplier) + Addend) & StateMask;
        return unchecked((int)(Seed >> (StateBits - bits)));
    }

    public int NextInt() => Next(32);

    /// <param name="n">Is itself never drawn.</param>
    public int NextInt(int n)
    {
        if (n < 1)
            throw new ArgumentException("n must be positive");
        if (MathUtilities.IsPowerOfTwo(n))
            return (int)(((long)n * Next(31)) >> 31);

        int bits,
            value;
        do
        {
            bits = Next(31);
            value = bits % n;
        } while (unchecked(bits - value + (n - 1)) < 0);

        return value;
    }

    public long NextLong() => unchecked(((long)Next(32) << 32) + Next(32));
}
