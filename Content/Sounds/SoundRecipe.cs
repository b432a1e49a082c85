using Engine.Audio;
using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds;

/// <summary>How one sound of the game is made. Every recipe ends at the same loudness unless it says otherwise.</summary>
internal sealed record SoundRecipe(string Name, Func<Wave[]> Make, double Decibels = 0.0)
{
    /// <summary>What 0 decibels stand for: leaves room for a dozen sounds at once.</summary>
    private const double FullLoudness = 0.13;

    private const double HighestPeak = 0.89;

    public SoundRecipe(string name, Func<Wave> make, double decibels = 0.0)
        : this(name, () => [make()], decibels) { }

    /// <summary>The same at double speed, for <see cref="AudioClip.OctaveUp"/>.</summary>
    public Func<Wave>? MakeOctaveUp { get; init; }

    public AudioClip Render() => Record(Make(), octaveUp: MakeOctaveUp is null ? null : Record([MakeOctaveUp()]));

    private AudioClip Record(Wave[] channels, AudioClip? octaveUp = null)
    {
        var loudness = channels.Max(Loudness.Measure);
        var peak = channels.Max(static channel => channel.HighestPeak);
        var gain = (float)Math.Min(FullLoudness * Math.Pow(10.0, Decibels / 20.0) / loudness, HighestPeak / peak);

        var samples = new short[channels[0].Samples.Length * channels.Length];
        for (var channel = 0; channel < channels.Length; channel++)
        {
            var from = channels[channel].Samples;
            for (var i = 0; i < from.Length; i++)
                samples[(i * channels.Length) + channel] = AudioClip.Quantize(from[i] * gain);
        }

        return new AudioClip(Name, samples, channels.Length) { OctaveUp = octaveUp };
    }
}
