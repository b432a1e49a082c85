/*
 * Builds the recipes for the sounds of the menus and the crates. The list pairs names with
 * functions that make waves, so building it renders nothing; a wave is made when a recipe's
 * function is called. Those functions start from a silent Wave.Shot of fixed length and mix in
 * short sounds at given seconds and gains. Small builders such as Rising, Chord and CardFlip are
 * shared by several recipes, so a change in one is heard in all of them. No state is kept between
 * calls.
 */
using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Synthesis.Instruments;

namespace PDLX.Content.Sounds;

/// <summary>Everything outside the race. All notes are of D major, the key of the music, so that nothing jars with it.</summary>
internal static class MenuSounds
{
    /// <summary>
    /// Levels in decibels, the place where EngineSounds passes its own: -9 is about 0.35 of full
    /// amplitude, -5 about 0.56.
    /// </summary>
    private const double Quiet = -9.0;
    private const double Soft = -5.0;

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Menu/Click", () => Wave.Shot(0.09).Add(Tick(2400.0, 0.02)).Add(Thud(330.0, 0.08), gain: 0.5), Quiet),
        new(
            "Menu/Cancel",
            () => Wave.Shot(0.2).Add(Bell(Pitch.Of("A4"), 0.12)).Add(Bell(Pitch.Of("F#4"), 0.14), at: 0.055).Add(Tick(1800.0), gain: 0.4),
            Quiet
        ),
        new(
            "Menu/Spend",
            () =>
                Wave.Shot(0.4).Add(Tick(2400.0, 0.02)).Add(Bell(Pitch.Of("A6"), 0.2), 0.03, 0.5).Add(Bell(Pitch.Of("D7"), 0.3), 0.09, 0.6),
            Soft
        ),
        new("Menu/Error", Error, Soft),
        new("Menu/Repair", Repair, Soft),
        new("Menu/Coin1", () => Coin("B6", "E7"), Soft),
        new("Menu/Coin2", () => Coin("A6", "D7"), Soft),
        new("Menu/Coin3", () => Coin("D7", "F#7"), Soft),
        new("Menu/CoinsStart", () => Rising(0.04, "D6", "F#6", "A6"), Soft),
        new("Menu/Reward", () => Rising(0.08, "D5", "F#5", "A5", "D6")),
        new("Menu/Bundle", () => Rising(0.075, "D5", "A5", "D6", "F#6", "A6", "D7")),
        new("Menu/NewCar", NewCar),
        new("Menu/Restoration", Restoration),
        new(
            "Menu/PartsSwapped",
            () => Wave.Shot(0.6).Add(Steel(720.0, 0.3)).Add(Thud(120.0, 0.2)).Add(Wrench(0.22), at: 0.12, gain: 0.8),
            Soft
        ),
        new("Menu/Upgraded", () => Wave.Shot(1.4).Add(Wrench(0.25), gain: 0.6).Add(Rising(0.09, "A4", "D5", "F#5", "A5"), at: 0.24), Soft),
        new("Menu/CardFlip1", () => CardFlip(1400.0, 4200.0, 1), Soft),
        new("Menu/CardFlip2", () => CardFlip(1650.0, 4700.0, 2), Soft),
        new("Menu/CardFlip3", () => CardFlip(1250.0, 3900.0, 3), Soft),
        new("Menu/SwooshIn", () => Rush(0.5, 300.0, 2600.0, loudestAt: 0.75), Soft),
        new("Menu/SwooshOut", () => Rush(0.55, 2400.0, 260.0, loudestAt: 0.25), Soft),
        new(
            "Crates/Slam",
            () =>
                Wave.Shot(0.9)
                    .Add(Thud(62.0, 0.5))
                    .Add(Steel(310.0, 0.4), at: 0.01, gain: 0.3)
                    .Add(Rush(0.5, 900.0, 200.0, 0.05), gain: 0.5)
        ),
        new(
            "Crates/Open",
            () =>
                Wave.Shot(0.8)
                    .Add(Steel(880.0, 0.2))
                    .Add(Steel(640.0, 0.25), at: 0.09)
                    .Add(Rush(0.6, 260.0, 1900.0, 0.6), at: 0.1, gain: 0.7)
        ),
        new(
            "Crates/Burst",
            () =>
                Wave.Shot(1.6)
                    .Add(Thud(80.0, 0.4))
                    .Add(Rush(0.7, 700.0, 5200.0, 0.15), gain: 0.7)
                    .Add(Rising(0.05, "A5", "D6", "F#6", "A6"), at: 0.05)
        ),
        CardReveal(1, "D5", "F#5"),
        CardReveal(2, "F#5", "A5"),
        CardReveal(3, "A5", "D6"),
        CardReveal(4, "B5", "E6"),
        CardReveal(5, "D6", "F#6"),
        CardReveal(6, "F#6", "A6"),
        new("Crates/Zap", Zap, Soft),
    ];

    /// <summary>
    /// The first buzz ends at 0.12 and the second starts at 0.14, so a gap of 20 ms keeps them two.
    /// </summary>
    private static Wave Error() => Wave.Shot(0.34).Add(Buzz(), at: 0.0).Add(Buzz(), at: 0.14);

    /// <summary>
    /// The second tone is 6% higher, about a semitone, which grates; the low-pass comes after the
    /// drive to dull the overtones that the drive adds.
    /// </summary>
    private static Wave Buzz() =>
        Wave.Shot(0.12).Tone(Pitch.Of("A3")).Tone(Pitch.Of("A3") * 1.06, 0.8).Drive(2.5).LowPass(1600.0).Fade(0.006, 0.05);

    /// <summary>A ratchet that tightens, and a last firm knock.</summary>
    private static Wave Repair()
    {
        // Add changes the wave in place, which is why the loop can drop its result. Click 1 comes
        // at 0.046 s and click 8 at 0.418 s; the gaps widen from 46 to 58 ms while the pitch
        // climbs from 2600 to 3080 Hz, like a ratchet that meets resistance. The knock at 0.52 s
        // stays clear of the last click.
        var repair = Wave.Shot(0.95);
        for (var click = 0; click < 9; click++)
            repair.Add(Tick(2600.0 + (click * 60.0), 0.025, (uint)click + 1), at: 0.045 * click * (1.0 + (click * 0.02)), gain: 0.9);
        return repair.Add(Steel(540.0, 0.35), at: 0.52).Add(Thud(140.0, 0.2), at: 0.52, gain: 0.8);
    }

    private static Wave Coin(string first, string second) =>
        Wave.Shot(0.35).Add(Bell(Pitch.Of(first), 0.12), gain: 0.7).Add(Bell(Pitch.Of(second), 0.3), at: 0.045);

    /// <summary>Bells one after the other in a small hall.</summary>
    private static Wave Rising(double step, params string[] notes)
    {
        // The last bell starts one step before step * notes.Length and rings for 1.0 s, so a step
        // and 0.1 s are left for the echo. Four notes at 0.08 make 1.42 s, with the last bell from
        // 0.24 to 1.24. Gains rise as 0.7, 0.775, 0.85, 0.925.
        var bells = Wave.Shot((step * notes.Length) + 1.1);
        for (var i = 0; i < notes.Length; i++)
            bells.Add(Bell(Pitch.Of(notes[i]), i == notes.Length - 1 ? 1.0 : 0.6), at: i * step, gain: 0.7 + (0.3 * i / notes.Length));
        return bells.Echo(0.9, gain: 0.5).Fade(0.0, 0.2);
    }

    /// <summary>
    /// The rush swells to its loudest at 0.9 of its 0.7 s, that is at 0.63 s, just before the thud
    /// and the chord land.
    /// </summary>
    private static Wave NewCar() =>
        Wave.Shot(2.8)
            .Add(Rush(0.7, 200.0, 3200.0, loudestAt: 0.9), gain: 0.5)
            .Add(Thud(73.0, 0.5), at: 0.65)
            .Add(Chord(1.6, "D3", "A3", "D4", "F#4"), at: 0.66, gain: 0.8)
            .Add(Rising(0.07, "A5", "D6", "F#6", "A6"), at: 0.8, gain: 0.6)
            .Fade(0.0, 0.3);

    /// <summary>
    /// D, G, A and back to D. Chords start 0.26 s apart but are held for 0.28 s, so no hole opens
    /// between them.
    /// </summary>
    private static Wave Restoration() =>
        Wave.Shot(2.9)
            .Add(Chord(0.28, "D3", "D4", "F#4", "A4"), gain: 0.8)
            .Add(Chord(0.28, "G3", "D4", "G4", "B4"), at: 0.26, gain: 0.85)
            .Add(Chord(0.28, "A3", "E4", "A4", "C#5"), at: 0.52, gain: 0.9)
            .Add(Chord(1.6, "D3", "F#4", "A4", "D5"), at: 0.78)
            .Add(Rising(0.06, "D6", "F#6", "A6"), at: 0.84, gain: 0.5)
            .Fade(0.0, 0.3);

    private static Wave Chord(double seconds, params string[] notes)
    {
        // The extra 0.6 s gives the echo room; each voice gets an equal share of the gain, so more
        // notes do not make a louder chord.
        var chord = Wave.Shot(seconds + 0.6);
        foreach (var note in notes)
            chord.Add(Horns(Pitch.Of(note), seconds), gain: 1.0 / notes.Length);
        return chord.Echo(0.8, gain: 0.4);
    }

    private static Wave CardFlip(double fromHertz, double toHertz, uint seed) =>
        Wave.Shot(0.16).Add(Rush(0.1, fromHertz, toHertz, loudestAt: 0.6, seed)).Add(Tick(1900.0, 0.03, seed), at: 0.085, gain: 0.9);

    /// <summary>
    /// Seed and pitches of the flip are fixed, so the six cards differ by their notes alone.
    /// </summary>
    private static SoundRecipe CardReveal(int card, params string[] notes) =>
        new($"Crates/CardReveal{card}", () => Wave.Shot(0.9).Add(CardFlip(1500.0, 4400.0, 4)).Add(Rising(0.05, notes), at: 0.06), Soft);

    private static Wave Zap()
    {
        var zap = Wave.Shot(0.5);
        // Made anew with a fixed seed, so other sounds cannot shift its draws. Each spark draws
        // pitch, time and gain in that order; swapping them changes the sound.
        var random = new NoiseSource(77);
        for (var spark = 0; spark < 26; spark++)
            zap.Add(
                Tick(random.Between(2200.0, 6500.0), 0.02, (uint)spark + 40),
                at: random.Between(0.0, 0.33),
                gain: random.Between(0.3, 1.0)
            );
        return zap.Add(Wave.Shot(0.4).Glide(time => 1400.0 * Math.Exp(-time * 5.0)).Drive(3.0).LowPass(3000.0).Strike(0.35), gain: 0.35);
    }
}
