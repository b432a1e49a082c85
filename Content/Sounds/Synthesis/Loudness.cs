namespace PDLX.Content.Sounds.Synthesis;

/// <summary>Tells how loud a sound seems, which its peak does not: ears weigh low notes less and high ones more.</summary>
internal static class Loudness
{
    /// <summary>A sound is as loud as its loudest moment.</summary>
    private const int MomentSamples = 9_600;

    public static double Measure(Wave wave)
    {
        var (deaf, keen) = (new StateFilter(FilterKind.High, 0.7), new StateFilter(FilterKind.High, 0.7));
        Span<float> heard = new float[MomentSamples];
        Span<float> sharp = new float[MomentSamples];
        var loudest = 0.0;
        for (var start = 0; start < wave.Samples.Length; start += MomentSamples)
        {
            var moment = wave.Samples.AsSpan(start, Math.Min(MomentSamples, wave.Samples.Length - start));
            moment.CopyTo(heard);
            moment.CopyTo(sharp);
            deaf.Run(heard[..moment.Length], static _ => 90.0);
            keen.Run(sharp[..moment.Length], static _ => 1500.0);

            var sum = 0.0;
            for (var i = 0; i < moment.Length; i++)
            {
                var sample = heard[i] + (0.6 * sharp[i]);
                sum += sample * sample;
            }
            loudest = Math.Max(loudest, sum / MomentSamples);
        }

        return Math.Sqrt(loudest);
    }
}
