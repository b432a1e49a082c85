using System.Runtime.CompilerServices;
using Engine.Audio;

namespace PDLX.Content.Sounds.Synthesis;

/// <summary>
/// One channel of a sound in the making. Every step works in place and returns the wave, so that a recipe reads from top to
/// bottom. In a loop all that reaches over the end goes on at the beginning, and so it has no seam.
/// </summary>
internal sealed class Wave
{
    public const double Rate = AudioClip.SampleRate;

    /// <summary>A gliding frequency is followed in steps of this many samples.</summary>
    private const int GlideSamples = 16;

    private Wave(double seconds, bool isLoop)
    {
        Samples = new float[(int)Math.Round(seconds * Rate)];
        IsLoop = isLoop;
    }

    public float[] Samples { get; }

    public bool IsLoop { get; }

    public double Seconds => Samples.Length / Rate;

    public double HighestPeak
    {
        get
        {
            var highest = 0f;
            foreach (var sample in Samples)
                highest = MathF.Max(highest, MathF.Abs(sample));
            return highest;
        }
    }

    public static Wave Shot(double seconds) => new(seconds, isLoop: false);

    public static Wave Loop(double seconds) => new(seconds, isLoop: true);

    public Wave Copy()
    {
        var copy = new Wave(Seconds, IsLoop);
        Samples.CopyTo(copy.Samples, 0);
        return copy;
    }

    // Sources

    /// <summary>Adds a sine; in a loop its frequency moves to the nearest one that closes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Tone(double hertz, double gain = 1.0, double phase = 0.0)
    {
        if (IsLoop)
            hertz = Math.Max(1.0, Math.Round(hertz * Seconds)) / Seconds;

        // A rotating phasor is much cheaper than a sine for each sample.
        var (stepSin, stepCos) = Math.SinCos(Math.Tau * hertz / Rate);
        var (sin, cos) = Math.SinCos(Math.Tau * phase);
        foreach (ref var sample in Samples.AsSpan())
        {
            sample += (float)(sin * gain);
            (sin, cos) = ((sin * stepCos) + (cos * stepSin), (cos * stepCos) - (sin * stepSin));
        }

        return this;
    }

    /// <summary>Adds a sine whose frequency changes over the time given in seconds.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Glide(Func<double, double> hertz, double gain = 1.0)
    {
        var (turns, step) = (0.0, 0.0);
        for (var i = 0; i < Samples.Length; i++)
        {
            if (i % GlideSamples == 0)
                step = hertz(i / Rate) / Rate;
            Samples[i] += (float)(Math.Sin(Math.Tau * turns) * gain);
            turns += step;
        }

        return this;
    }

    /// <summary>Adds a saw-tooth, rich in overtones, whose frequency changes over the time given in seconds.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Saw(Func<double, double> hertz, double gain = 1.0)
    {
        var (turn, step) = (0.0, 0.0);
        for (var i = 0; i < Samples.Length; i++)
        {
            if (i % GlideSamples == 0)
                step = hertz(i / Rate) / Rate;
            Samples[i] += (float)(((2.0 * turn) - 1.0 - Rounding(turn, step)) * gain);
            turn += step;
            if (turn >= 1.0)
                turn--;
        }

        return this;
    }

    /// <summary>Adds the same value everywhere: pressure for an envelope to shape.</summary>
    public Wave Fill(double value)
    {
        foreach (ref var sample in Samples.AsSpan())
            sample += (float)value;
        return this;
    }

    /// <summary>Adds white noise, the same for the same seed.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Noise(uint seed, double gain = 1.0)
    {
        var random = new NoiseSource(seed);
        foreach (ref var sample in Samples.AsSpan())
            sample += (float)(random.Next() * gain);
        return this;
    }

    public Wave Add(Wave other, double at = 0.0, double gain = 1.0)
    {
        var start = (int)Math.Round(at * Rate);
        var from = 0;
        while (from < other.Samples.Length)
        {
            if (start >= Samples.Length)
            {
                if (!IsLoop)
                    break;
                start %= Samples.Length;
            }

            var count = Math.Min(other.Samples.Length - from, Samples.Length - start);
            Mix(other.Samples.AsSpan(from, count), Samples.AsSpan(start, count), (float)gain);
            (from, start) = (from + count, start + count);
        }

        return this;
    }

    /// <summary>Puts the sound into a space whose echo falls to a thousandth in so many seconds.</summary>
    public Wave Echo(double seconds, double gain, int side = 0)
    {
        Room.AddEcho(Copy(), this, seconds, gain, side);
        return this;
    }

    // Loudness

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Gain(double factor)
    {
        foreach (ref var sample in Samples.AsSpan())
            sample *= (float)factor;
        return this;
    }

    /// <summary>Multiplies by a curve over the time in seconds.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Shape(Func<double, double> curve)
    {
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] *= (float)curve(i / Rate);
        return this;
    }

    /// <summary>Rises for a moment, then falls to a thousandth within the given time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Strike(double decay, double attack = 0.002)
    {
        var (fall, level) = (Math.Exp(Math.Log(0.001) / (decay * Rate)), 1.0);
        var rise = attack * Rate;
        for (var i = 0; i < Samples.Length; i++)
        {
            Samples[i] *= (float)(i < rise ? i / rise : level);
            if (i >= rise)
                level *= fall;
        }

        return this;
    }

    /// <summary>Rises and falls in straight lines at both ends.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Fade(double fadeIn, double fadeOut)
    {
        for (var i = 0; i < Samples.Length; i++)
        {
            var (before, after) = (i / Rate, (Samples.Length - 1 - i) / Rate);
            Samples[i] *= (float)(Math.Min(1.0, before / Math.Max(fadeIn, 1e-9)) * Math.Min(1.0, after / Math.Max(fadeOut, 1e-9)));
        }

        return this;
    }

    /// <summary>Bends loud parts as an overloaded speaker does: thicker, with new overtones.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Drive(double amount)
    {
        var scale = 1f / MathF.Tanh((float)amount);
        foreach (ref var sample in Samples.AsSpan())
            sample = MathF.Tanh(sample * (float)amount) * scale;
        return this;
    }

    public Wave Peak(double level)
    {
        return HighestPeak is > 0.0 and var highest ? Gain(level / highest) : this;
    }

    // Colour

    public Wave LowPass(double hertz, double resonance = 0.7) => Filter(_ => hertz, resonance, FilterKind.Low);

    public Wave HighPass(double hertz, double resonance = 0.7) => Filter(_ => hertz, resonance, FilterKind.High);

    public Wave BandPass(double hertz, double resonance) => Filter(_ => hertz, resonance, FilterKind.Band);

    /// <param name="hertz">Over the time in seconds.</param>
    public Wave Filter(Func<double, double> hertz, double resonance, FilterKind kind)
    {
        var filter = new StateFilter(kind, resonance);
        if (IsLoop)
            filter.Settle(Samples, hertz);
        filter.Run(Samples, hertz);
        return this;
    }

    /// <summary>The correction around a sawtooth's jump that prevents aliasing.</summary>
    private static double Rounding(double turn, double step)
    {
        if (turn < step)
            return -Square(1.0 - (turn / step));
        return turn > 1.0 - step ? Square(1.0 - ((1.0 - turn) / step)) : 0.0;

        static double Square(double share) => share * share;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Mix(ReadOnlySpan<float> from, Span<float> into, float gain)
    {
        var done = 0;
        for (var room = Vector<float>.Count; done + room <= from.Length; done += room)
        {
            var sum = new Vector<float>(into[done..]) + (new Vector<float>(from[done..]) * gain);
            sum.CopyTo(into[done..]);
        }

        for (; done < from.Length; done++)
            into[done] += from[done] * gain;
    }
}
