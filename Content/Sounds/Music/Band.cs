/*
 * Makes one wave per note from tones, saws and noise, shaped by filters and fades. The public
 * methods share the signature of Score.Instrument, so a score can take them by name and call them
 * with a pitch and a length. Score brings each result to a peak of 1.0, so gains in here set the
 * balance within a note and not its loudness in the mix. A wave may outlast the seconds asked for,
 * and its tail then overlaps the next note.
 */
using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds.Music;

/// <summary>The instruments of the music: each plays one note for so many seconds. Drums do not care which.</summary>
internal static class Band
{
    /// <summary>A warm carpet of strings that comes and goes slowly.</summary>
    public static Wave Pad(double hertz, double seconds)
    {
        // The extra 0.9 s is exactly the fade-out, so a chord sinks while the next one rises.
        var pad = Wave.Shot(seconds + 0.9);
        foreach (var detune in new[] { 0.995, 1.0, 1.0062 })
            pad.Saw(_ => hertz * detune, 0.4);
        // The cutoff goes from 500 to 1000 Hz and back; Min stops the sine from turning negative
        // past the end.
        return pad.Filter(time => 500.0 + (500.0 * Math.Sin(Math.PI * Math.Min(1.0, time / pad.Seconds))), 0.8, FilterKind.Low)
            .Fade(0.5, 0.9);
    }

    /// <summary>An electric piano: a bell inside a soft tone.</summary>
    public static Wave Keys(double hertz, double seconds)
    {
        // Capped, so notes of 2 s and more come out equally long.
        var keys = Wave.Shot(Math.Min(seconds + 0.6, 2.6));
        for (var i = 0; i < keys.Samples.Length; i++)
        {
            var (time, turn) = (i / Wave.Rate, Math.Tau * hertz * i / Wave.Rate);
            // The 14th harmonic, down to 6% after 0.1 s: only the strike is metallic.
            var metal = Math.Sin(turn * 14.0) * Math.Exp(-time * 28.0) * 0.12;
            keys.Samples[i] = (float)(Math.Sin(turn + (1.3 * Math.Exp(-time * 4.0) * Math.Sin(turn))) + metal);
        }

        return keys.Strike(2.8, attack: 0.003).Fade(0.0, 0.25);
    }

    public static Wave Vibes(double hertz, double seconds) =>
        Instruments.Bell(hertz, Math.Max(1.2, seconds * 1.6)).Shape(time => 0.85 + (0.15 * Math.Sin(time * 31.0))).LowPass(3200.0);

    public static Wave SoftBass(double hertz, double seconds) =>
        Wave.Shot(seconds + 0.08)
            .Tone(hertz)
            .Tone(hertz * 2.0, 0.35)
            .Tone(hertz * 3.0, 0.12)
            .Drive(1.4)
            .Strike(3.5, attack: 0.008)
            .Fade(0.0, 0.08);

    /// <summary>
    /// Has no tail beyond its seconds, so quick repeated notes stay apart.
    /// </summary>
    public static Wave HardBass(double hertz, double seconds) =>
        Wave.Shot(seconds)
            .Saw(_ => hertz)
            .Saw(_ => hertz * 1.006, 0.7)
            .Filter(time => 260.0 + (1700.0 * Math.Exp(-time * 14.0)), 1.2, FilterKind.Low)
            .Add(Wave.Shot(seconds).Tone(hertz, 0.9))
            .Drive(1.6)
            .Fade(0.003, 0.03);

    /// <summary>A power chord through an amplifier.</summary>
    public static Wave Guitar(double hertz, double seconds)
    {
        var guitar = Wave.Shot(seconds + 0.05);
        foreach (var (interval, gain) in new[] { (1.0, 1.0), (1.003, 0.8), (1.498, 0.8), (2.003, 0.6) })
            guitar.Saw(_ => hertz * interval, gain);
        // Peak comes before Drive so that each note is distorted equally; the low-passes then tame
        // the new overtones.
        return guitar.HighPass(110.0).Strike(2.2, attack: 0.002).Peak(1.0).Drive(7.0).LowPass(3400.0).LowPass(4200.0).Fade(0.002, 0.05);
    }

    public static Wave Lead(double hertz, double seconds) =>
        Wave.Shot(seconds + 0.12)
            .Saw(time => Vibrato(hertz, time))
            .Saw(time => Vibrato(hertz * 1.005, time), 0.8)
            .Filter(time => 1500.0 + (2200.0 * Math.Exp(-time * 6.0)), 1.0, FilterKind.Low)
            .Fade(0.008, 0.12);

    /// <summary>
    /// Pitch and length are ignored here but still count in Score's cache, so steps of another
    /// length render the same drum again.
    /// </summary>
    public static Wave Kick(double hertz, double seconds) => Instruments.Thud(48.0, 0.28);

    public static Wave SoftKick(double hertz, double seconds) => Instruments.Thud(46.0, 0.24).LowPass(900.0);

    public static Wave Snare(double hertz, double seconds) =>
        Wave.Shot(0.24)
            .Add(Wave.Shot(0.22).Noise(31).BandPass(2100.0, 0.5).Strike(0.2, attack: 0.0005), gain: 1.4)
            .Add(Instruments.Thud(185.0, 0.12), gain: 0.7)
            .Fade(0.0, 0.02);

    public static Wave Rim(double hertz, double seconds) =>
        Wave.Shot(0.08).Add(Instruments.Steel(820.0, 0.05), gain: 0.5).Add(Instruments.Tick(1700.0, 0.04));

    public static Wave Hat(double hertz, double seconds) =>
        Wave.Shot(0.06).Noise(17).HighPass(7200.0).Strike(0.05, attack: 0.0005).Fade(0.0, 0.01);

    public static Wave OpenHat(double hertz, double seconds) =>
        Wave.Shot(0.26).Noise(18).HighPass(6800.0).Strike(0.3, attack: 0.0005).Fade(0.0, 0.05);

    /// <summary>
    /// The wobble grows over 0.25 s to 0.6%, about 5.4 times a second; at 440 Hz that is 2.6 Hz
    /// each way.
    /// </summary>
    private static double Vibrato(double hertz, double time) => hertz * (1.0 + (0.006 * Math.Min(1.0, time * 4.0) * Math.Sin(time * 34.0)));
}
