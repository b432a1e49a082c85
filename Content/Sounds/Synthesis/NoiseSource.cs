namespace PDLX.Content.Sounds.Synthesis;

/// <summary>A fast random source for sounds; the same seed always gives the same sound.</summary>
internal struct NoiseSource(uint seed)
{
    private uint state = (seed * 2654435761u) | 1u;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / int.MaxValue);
    }

    public double Between(double least, double most) => least + ((Next() + 1.0) / 2.0 * (most - least));
}
