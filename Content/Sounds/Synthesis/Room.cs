using System.Runtime.CompilerServices;

namespace PDLX.Content.Sounds.Synthesis;

/// <summary>A reverb: several feedback delays, diffused until no single echo is heard.</summary>
internal static class Room
{
    private static readonly int[] Echoes = [1557, 1617, 1491, 1422, 1277, 1356];
    private static readonly int[] Blurs = [225, 556, 441];

    /// <summary>Adds what a space makes of a sound.</summary>
    /// <param name="sent">Used up.</param>
    /// <param name="seconds">In which the echo falls to a thousandth.</param>
    /// <param name="side">Two sides of one space sound alike, not the same.</param>
    public static void AddEcho(Wave sent, Wave into, double seconds, double gain, int side)
    {
        var shift = side * 23;
        foreach (var delay in Blurs)
            Blur(sent.Samples, delay + shift, sent.IsLoop);
        foreach (var delay in Echoes)
        {
            var feedback = Math.Pow(0.001, (delay + shift) / (seconds * Wave.Rate));
            Repeat(sent.Samples, into.Samples, delay + shift, (float)feedback, (float)gain / Echoes.Length, sent.IsLoop);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Blur(float[] samples, int delay, bool isLoop)
    {
        var line = new float[delay];
        var place = 0;

        // The reverb tail of a loop wraps around to its beginning.
        if (isLoop)
            samples.AsSpan(samples.Length - delay).CopyTo(line);
        foreach (ref var sample in samples.AsSpan())
        {
            var late = line[place];
            line[place] = sample + (late * 0.5f);
            sample = late - (sample * 0.5f);
            place = place + 1 == delay ? 0 : place + 1;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Repeat(float[] sent, float[] into, int delay, float feedback, float gain, bool isLoop)
    {
        var line = new float[delay];
        var (place, dull) = (0, 0f);

        // In a loop the space is already full of sound when it begins.
        for (var i = isLoop ? Math.Max(0, sent.Length - (delay * 60)) : sent.Length; i < sent.Length; i++)
            Pass(sent[i]);
        for (var i = 0; i < sent.Length; i++)
            into[i] += Pass(sent[i]) * gain;

        float Pass(float sample)
        {
            var echo = line[place];
            dull += (echo - dull) * 0.7f;
            line[place] = sample + (dull * feedback);
            place = place + 1 == delay ? 0 : place + 1;
            return echo;
        }
    }
}
