using System.Runtime.CompilerServices;

namespace PDLX.Content.Sounds.Synthesis;

internal enum FilterKind
{
    Low,
    Band,
    High,
}

/// <summary>A state-variable filter (low-, band- or high-pass) that stays stable while its frequency changes.</summary>
internal sealed class StateFilter(FilterKind kind, double resonance)
{
    /// <summary>A moving frequency is followed in steps of this many samples.</summary>
    private const int Step = 32;

    /// <summary>Longer than any filter here remembers.</summary>
    private const int SettleSamples = 12_000;

    private double first;
    private double second;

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
        var damping = 1.0 / resonance;
        var (keepLow, keepBand, keepHigh) = kind switch
        {
            FilterKind.Low => (1.0, 0.0, 0.0),
            FilterKind.High => (0.0, 0.0, 1.0),
            _ => (0.0, damping, 0.0),
        };
        var (one, two) = (first, second);
        for (var start = 0; start < samples.Length; start += Step)
        {
            var slope = Math.Tan(Math.PI * Math.Clamp(hertz(start / Wave.Rate) / Wave.Rate, 0.0001, 0.49));
            var push = 2.0 * slope / (1.0 + (slope * (slope + damping)));

            // Written out so that neither state waits for the other, which takes half the time.
            var (oneFromOne, twoFromTwo) = (1.0 - (push * (slope + damping)), 1.0 - (push * slope));
            var twoFromOne = slope * (1.0 + oneFromOne);
            foreach (ref var sample in samples.Slice(start, Math.Min(Step, samples.Length - start)))
            {
                var nextOne = (push * (sample - two)) + (oneFromOne * one);
                var nextTwo = (push * slope * sample) + (twoFromTwo * two) + (twoFromOne * one);
                var (band, low) = ((one + nextOne) * 0.5, (two + nextTwo) * 0.5);
                var high = sample - (damping * band) - low;
                sample = (float)((low * keepLow) + (band * keepBand) + (high * keepHigh));
                (one, two) = (nextOne, nextTwo);
            }
        }

        (first, second) = (one, two);
    }
}
