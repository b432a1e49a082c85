namespace PDLX.Content.Sounds.Synthesis;

/// <summary>Many small sounds strewn over time and between left and right, until they are one large one.</summary>
internal sealed class Scatter(double seconds, bool isLoop, uint seed)
{
    private NoiseSource random = new(seed);

    public Wave Left { get; } = isLoop ? Wave.Loop(seconds) : Wave.Shot(seconds);

    public Wave Right { get; } = isLoop ? Wave.Loop(seconds) : Wave.Shot(seconds);

    /// <param name="density">How many of them begin around a moment, from 0 to 1 over the time in seconds; null is evenly.</param>
    public Scatter Strew(IReadOnlyList<Wave> grains, int count, double gain = 1.0, Func<double, double>? density = null)
    {
        for (var left = count; left > 0; left--)
        {
            var at = random.Between(0.0, seconds);
            if (density is not null && random.Between(0.0, 1.0) > density(at))
                continue;

            var grain = grains[(int)random.Between(0.0, grains.Count - 0.01)];
            var (loud, pan) = (gain * random.Between(0.3, 1.0), random.Between(0.15, 0.85));
            Left.Add(grain, at, loud * Math.Sqrt(1.0 - pan));
            Right.Add(grain, at, loud * Math.Sqrt(pan));
        }

        return this;
    }

    /// <summary>Puts all of it into a space and gives both sides.</summary>
    public Wave[] In(double echoSeconds, double gain) => [Left.Echo(echoSeconds, gain), Right.Echo(echoSeconds, gain, side: 1)];
}
