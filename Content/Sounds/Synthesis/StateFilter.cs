using System.Runtime.CompilerServices;

namespace PDLX.Content.Sounds.Synthesis;

internal enum FilterKind
{
    Low,
    Band,
    High,
}

/// <summary>Keeps low, middle or high frequencies; stays calm while its frequency moves.</summary>
internal sealed class StateFilter(FilterKind kind, double resonance)
{
    /// <summary>A moving frequency is followed in steps of this many samples.</summary>
    private const int Step = 32;

    /// <summary>Longer than any filter here remembers.</summary>
    private const int SettleSamples = 12_000;

    private float first;
    private float second;

    /// <summary>Runs over the end of a loop, so that its beginning follows on.</summary>
    public void Settle(ReadOnlySpan<float> loop, Func<double, double> hertz)
    {
        var start = Math.Max(0, loop.Length - SettleSamples);
        Run(loop[start..].ToArray(), time => hertz(time + (start / Wave.Rate)));
    }

    // Optimised at once: most sounds are made only one time, before the runtime would have noticed that this is worth it.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Run(Span<float> samples, Func<double, double> hertz)
    {
        var damping = (float)(1.0 / resonance);
        var (keepLow, keepBand, keepHigh) = kind switch
        {
            FilterKind.Low => (1f, 0f, 0f),
            FilterKind.High => (0f, 0f, 1f),
            _ => (0f, damping, 0f),
        };
        var (one, two) = (first, second);
        for (var start = 0; start < samples.Length; start += Step)
        {
            var slope = MathF.Tan(MathF.PI * (float)Math.Clamp(hertz(start / Wave.Rate) / Wave.Rate, 0.0001, 0.49));
            var share = 1f / (1f + (slope * (slope + damping)));
            foreach (ref var sample in samples.Slice(start, Math.Min(Step, samples.Length - start)))
            {
                var high = (sample - ((damping + slope) * one) - two) * share;
                var band = (slope * high) + one;
                var low = (slope * band) + two;
                one = (slope * high) + band;
                two = (slope * band) + low;
                sample = (low * keepLow) + (band * keepBand) + (high * keepHigh);
            }
        }

        (first, second) = (one, two);
    }
}
