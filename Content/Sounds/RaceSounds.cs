/*
 * Builds the race signals as recipes that SoundLibrary collects by name; a wave is computed only
 * when its recipe is rendered. Good results are rising bells, with more notes for a better launch
 * or shift, while bad ones are two falling, distorted tones. Rendering levels each sound
 * afterwards, so gains in here set only the balance within one sound.
 */
using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Synthesis.Instruments;

namespace PDLX.Content.Sounds;

/// <summary>Signals of the race. They must cut through two engines, and tell good from bad without looking.</summary>
internal static class RaceSounds
{
    /// <summary>
    /// Decibels: 3 raises the target loudness about 1.41 times, unless SoundRecipe's peak limit
    /// holds it lower.
    /// </summary>
    private const double Loud = 3.0;

    /// <summary>The green light and the launch are heard together.</summary>
    private const double AtGreen = 0.5;

    /// <summary>
    /// Names must be unique across all sound lists, because SoundLibrary keys a dictionary by them.
    /// </summary>
    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Race/CountdownAmber", () => Signal(Pitch.Of("D5"), 0.22), AtGreen),
        new("Race/CountdownGreen", () => Signal(Pitch.Of("D6"), 0.6), AtGreen),
        new("Race/FalseStart", FalseStart, Loud),
        new("Race/LaunchPerfect", () => Chime(0.06, "D5", "A5", "D6", "F#6"), AtGreen),
        new("Race/LaunchGreat", () => Chime(0.07, "D5", "A5", "D6"), AtGreen),
        new("Race/LaunchGood", () => Chime(0.08, "D5", "A5"), AtGreen),
        new("Race/LaunchBad", () => Dull(Pitch.Of("D4"), Pitch.Of("Bb3"))),
        new("Race/ShiftGreat", () => Chime(0.05, "A5", "D6"), Loud),
        new("Race/ShiftGood", () => Chime(0.05, "A5")),
        new("Race/ShiftBad", () => Dull(Pitch.Of("F4"), Pitch.Of("D4"))),
    ];

    /// <summary>A lamp that comes on: a relay's click and a clear tone.</summary>
    private static Wave Signal(double hertz, double seconds) =>
        Wave.Shot(seconds + 0.1)
            .Add(Tick(1500.0, 0.02), gain: 0.6)
            .Add(Wave.Shot(seconds).Tone(hertz).Tone(hertz * 2.0, 0.35).Tone(hertz * 3.0, 0.18).Fade(0.004, seconds * 0.45), at: 0.004);

    private static Wave Chime(double step, params string[] notes)
    {
        // The last bell ends at step * (Length - 1) + 0.5, so a step below 0.05 would cut it off.
        var chime = Wave.Shot((step * notes.Length) + 0.45);
        for (var i = 0; i < notes.Length; i++)
            chime.Add(Bell(Pitch.Of(notes[i]), i == notes.Length - 1 ? 0.5 : 0.25), at: i * step);
        // The echo still rings at the end; the fade brings it to zero without a click.
        return chime.Echo(0.5, gain: 0.35).Fade(0.0, 0.1);
    }

    private static Wave Dull(double first, double second) =>
        Wave.Shot(0.4)
            .Add(Wave.Shot(0.14).Tone(first).Tone(first * 2.0, 0.4).Drive(2.0).LowPass(1200.0).Fade(0.004, 0.08))
            .Add(Wave.Shot(0.24).Tone(second).Tone(second * 2.0, 0.4).Drive(2.0).LowPass(1000.0).Fade(0.004, 0.16), at: 0.1);

    /// <summary>The horn with which the judges announce a false start.</summary>
    private static Wave FalseStart()
    {
        var horn = Wave.Shot(0.9);
        // B3 lies about 15 Hz below the fifth over F3, which makes the chord beat harshly.
        foreach (var hertz in new[] { Pitch.Of("F3"), Pitch.Of("F3") * 1.5, Pitch.Of("B3") })
            horn.Tone(hertz).Tone(hertz * 2.0, 0.6).Tone(hertz * 3.0, 0.5).Tone(hertz * 5.0, 0.3);
        // Peak comes first so that Drive bends the stacked tones by a known amount.
        return horn.Peak(1.0).Drive(2.5).LowPass(3200.0).Fade(0.012, 0.2);
    }
}
