using System.Runtime.InteropServices;

namespace Engine.Maths;

/// <summary>
/// A reproducible <see cref="Random"/>: a seed gives the same numbers on every machine, and the state can be saved and restored. Not
/// thread-safe.
/// </summary>
[SuppressMessage("ApiDesign", "RS0030", Justification = "The one place where a run gets its first seed.")]
public sealed class SeededRandom(ulong seed) : Random
{
    /// <summary>Takes its seed from <see cref="Shared"/>, so that one seed decides a whole run.</summary>
    public SeededRandom()
        : this(Shared.NextBits()) { }

    /// <summary>The game's common source, for the main thread.</summary>
    public static new SeededRandom Shared => World.State<Source>().Random;

    /// <summary>The generator's whole state; setting it is the same as seeding.</summary>
    public ulong State { get; set; } = seed;

    public override int Next() => (int)(NextBits() >> 33) is var value and < int.MaxValue ? value : Next();

    public override void NextBytes(byte[] buffer) => NextBytes(buffer.AsSpan());

    public override void NextBytes(Span<byte> buffer)
    {
        while (buffer.Length > 0)
        {
            var bits = NextBits();
            var bytes = MemoryMarshal.AsBytes(new ReadOnlySpan<ulong>(in bits));
            var count = Math.Min(buffer.Length, bytes.Length);
            bytes[..count].CopyTo(buffer);
            buffer = buffer[count..];
        }
    }

    /// <summary>A number from the lower limit up to, but not including, the upper one.</summary>
    public float Between(float min, float max) => min + ((max - min) * NextSingle());

    protected override double Sample() => (NextBits() >> 11) * (1.0 / (1UL << 53));

    /// <summary>The SplitMix64 algorithm.</summary>
    private ulong NextBits()
    {
        unchecked
        {
            var mixed = State += 0x9E3779B97F4A7C15UL;
            mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9UL;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBUL;
            return mixed ^ (mixed >> 31);
        }
    }

    private sealed class Source
    {
        public SeededRandom Random { get; } = new((ulong)new Random().NextInt64());
    }
}
