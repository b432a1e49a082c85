/*
 * Writes out three slow pieces for the menu and renders each to a left and a right wave. Every
 * Render method builds its own Score, adds parts as text with the bars they cover, and ends in
 * Render, which does the mixing; the methods share nothing but the constants. A part shorter than
 * its span of bars starts again from its first bar. RingsOut adds a bar for the last notes to die
 * away in, so the pieces end and do not loop. Chords and bass are separate texts that must be
 * changed together, because the bass decides what a chord sounds like.
 */
using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Music.Band;

namespace PDLX.Content.Sounds.Music;

/// <summary>
/// The garage after midnight: slow, warm, with long gaps, so that it can run for an hour. It comes in three parts,
/// with a breath between them.
/// </summary>
internal static class MenuMusic
{
    /// <summary>
    /// A bar lasts 4 * 60 / 84 = 2.857 s. With the bar that rings out, 24 bars take 71.4 s and 16
    /// bars take 48.6 s. Swing is a share of a step: the hats have 16 steps of 0.179 s in a bar, so
    /// 0.25 makes every second one 45 ms late.
    /// </summary>
    private const double BeatsPerMinute = 84.0;

    /// <summary>
    /// Four steps to a bar, so a chord and its three holds fill it. A hold does not reach over "|":
    /// a "-" that opens a bar is passed over like a rest. The third chord has no D; the bass
    /// supplies it.
    /// </summary>
    private const string VerseChords = "B3+D4+F#4+A4 - - - | B3+D4+F#4+G4 - - - | A3+C#4+E4+F#4 - - - | A3+C#4+E4+B4 - - -";
    /// <summary>
    /// Eight steps to a bar, so the first B1 with two holds lasts 3 * 0.357 = 1.07 s. The steps
    /// share the bar equally whatever their number: a forgotten "-" raises no error but stretches
    /// the others. The D2 that closes the second bar already sounds the root of the third.
    /// </summary>
    private const string VerseBass = "B1 - - . . B1 - . | G1 - - . . . D2 - | D2 - - . . D2 - . | A1 - - . . . E2 -";
    /// <summary>
    /// Eight bars, played once over bars 9 to 16. The "|" at the end of the first string is needed:
    /// without it the last hold and the next chord would fuse into one step, "-B3+D4+E4+G4", whose
    /// first name is no note. The last chord differs from the fourth, and so the bass has a part of
    /// its own for bar 16.
    /// </summary>
    private const string BridgeChords =
        "B3+D4+E4+G4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | A3+C#4+E4+B4 - - - |"
        + "B3+D4+E4+G4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | B3+C#4+E4+F#4 - - -";

    /// <summary>
    /// Eight bars that run twice in 16. The first chord is the one that opens the verse of the
    /// garage, but here it lies over G1 instead of B1 and so sounds like another harmony. The bass
    /// is written out for all 16 bars, as its second round moves more and ends on A1 instead of
    /// F#1.
    /// </summary>
    private const string RainChords =
        "B3+D4+F#4+A4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | A3+D4+E4+B4 - - - |"
        + "A3+C#4+D4+F#4 - - - | B3+D4+F#4+A4 - - - | G3+A3+D4+F#4 - - - | B3+C#4+E4+F#4 - - -";

    /// <summary>
    /// Four bars, run twice at the start and twice at the end, around the middle part on
    /// HillChords.
    /// </summary>
    private const string RoadChords = "A3+C#4+E4+F#4 - - - | A3+B3+D4+F#4 - - - | B3+D4+F#4+G4 - - - | A3+C#4+E4+F#4 - - -";
    /// <summary>
    /// The last note of a bar often leads into the next: A1 steps up to B1, F#1 to G1, and the
    /// closing C#2 to the D2 with which the part begins again.
    /// </summary>
    private const string RoadBass = "D2 - - . D2 - A1 - | B1 - - . B1 - F#1 - | G1 - - . G1 - D2 - | A1 - - . A1 - C#2 -";
    /// <summary>
    /// The first three bars equal those of BridgeChords, while the fourth has D4 in place of C#4.
    /// They are separate texts, so a change to one does not reach the other.
    /// </summary>
    private const string HillChords = "B3+D4+E4+G4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | A3+D4+E4+B4 - - -";

    /// <summary>A verse, a bridge with a tune on the vibes, and the verse again.</summary>
    public static Wave[] RenderGarage() =>
        new Score(BeatsPerMinute, bars: 24) { RingsOut = true }
            .Play(Pad, VerseChords, 1, 8, gain: 0.09, pan: -0.5, echo: 0.5)
            .Play(Pad, BridgeChords, 9, 16, gain: 0.09, pan: 0.5, echo: 0.5)
            .Play(Pad, VerseChords, 17, 24, gain: 0.09, pan: -0.5, echo: 0.5)
            .Play(
                Keys,
                "D4 . A4 . F#4 . C#5 . | D4 . B4 . F#4 . A4 . | E4 . A4 . F#4 . C#5 . | E4 . B4 . C#4 . A4 .",
                1,
                8,
                gain: 0.2,
                pan: 0.35,
                echo: 0.3
            )
            .Play(
                Keys,
                "D4+G4+B4 - - . . D4+G4 - . | C#4+E4+A4 - - . . . . . | D4+F#4+B4 - - . . D4+F#4 - . | C#4+E4+B4 - - . . . . .",
                9,
                16,
                gain: 0.12,
                pan: 0.35,
                echo: 0.3
            )
            .Play(
                Keys,
                "D4 . A4 . F#4 . C#5 A4 | D4 . B4 . F#4 . A4 . | E4 . A4 . F#4 . C#5 E5 | E4 . B4 . C#4 . A4 .",
                17,
                24,
                gain: 0.19,
                pan: 0.35,
                echo: 0.3
            )
            .Play(SoftBass, VerseBass, 1, 8, gain: 0.22)
            .Play(SoftBass, "E2 - - . . E2 - . | F#1 - - . . . F#2 - | G1 - - . . G1 - . | A1 - - . . . E2 -", 9, 15, gain: 0.22)
            .Play(SoftBass, "F#1 - - . F#2 - F#1 -", 16, 16, gain: 0.22)
            .Play(SoftBass, VerseBass, 17, 24, gain: 0.22)
            .Play(
                Vibes,
                "G5 - - F#5 - - E5 - | C#5 - - - . . . . | D5 - - E5 - - F#5 - | E5 - - - . . . .",
                9,
                12,
                gain: 0.22,
                pan: -0.25,
                echo: 0.7
            )
            .Play(
                Vibes,
                "B4 - - D5 - - G5 - | F#5 - - - E5 - C#5 - | D5 - - - . . . . | C#5 - - - E5 - - -",
                13,
                16,
                gain: 0.22,
                pan: -0.25,
                echo: 0.7
            )
            .Play(
                Vibes,
                "F#5 - - - E5 - D5 - | B4 - - - . . . . | . . . . . . . . | . . . . E5 - C#5 -",
                21,
                24,
                gain: 0.2,
                pan: -0.25,
                echo: 0.8
            )
            .Play(SoftKick, "x . . . . x . . | x . . . . . . x", 5, 24, gain: 0.42)
            .Play(Rim, ". . x . . . x .", 5, 24, gain: 0.32, pan: 0.2, echo: 0.4)
            .Play(Hat, "x x x x x x x x x x x x x x x x", 9, 24, gain: 0.12, pan: -0.3, swing: 0.25)
            .Render();

    /// <summary>Rain on the roof: no drums, a slow piano, and later the vibes that answer it.</summary>
    public static Wave[] RenderRain() =>
        new Score(BeatsPerMinute, bars: 16) { RingsOut = true }
            .Play(Pad, RainChords, 1, 16, gain: 0.09, pan: 0.4, echo: 0.6)
            .Play(
                Keys,
                "F#5 . . D5 . A4 . . | E5 . . C#5 . A4 . . | D5 . . B4 . G4 . F#4 | E4 . A4 . B4 . . . |"
                    + "F#5 . . C#5 . A4 . . | D5 . . A4 . F#4 . . | G4 . A4 . D5 . . E5 | F#5 . . E5 . C#5 . .",
                1,
                16,
                gain: 0.18,
                pan: -0.3,
                echo: 0.5
            )
            .Play(SoftBass, "G1 - - - - - - . | F#1 - - - - - - . | E2 - - - - - - . | A1 - - - - - - .", 1, 4, gain: 0.2)
            .Play(SoftBass, "B1 - - - - - - . | G1 - - - - - - . | E2 - - - - - - . | F#1 - - - - - - .", 5, 8, gain: 0.2)
            .Play(SoftBass, "G1 - - - - . D2 - | F#1 - - - - . C#2 - | E2 - - - - . B1 - | A1 - - - - . E2 -", 9, 12, gain: 0.2)
            .Play(SoftBass, "B1 - - - - . F#2 - | G1 - - - - . D2 - | E2 - - - - . E2 - | A1 - - - - - - -", 13, 16, gain: 0.2)
            .Play(
                Vibes,
                ". . . . . . B4 D5 | C#5 - - - . . . . | . . . . . . G5 F#5 | E5 - - - D5 - B4 - |"
                    + "C#5 - - - . . . . | . . . . A5 - F#5 - | G5 - - - E5 - D5 - | E5 - - - - - . .",
                9,
                16,
                gain: 0.18,
                pan: 0.3,
                echo: 0.8
            )
            .Render();

    /// <summary>The way home with the window down: brighter chords, a bass that walks, and a tune to whistle.</summary>
    public static Wave[] RenderRoad() =>
        new Score(BeatsPerMinute, bars: 24) { RingsOut = true }
            .Play(Pad, RoadChords, 1, 8, gain: 0.09, pan: -0.4, echo: 0.5)
            .Play(Pad, HillChords, 9, 16, gain: 0.09, pan: 0.4, echo: 0.5)
            .Play(Pad, RoadChords, 17, 24, gain: 0.09, pan: -0.4, echo: 0.5)
            .Play(
                Keys,
                "C#4+F#4 - . . C#4+F#4 - . . | D4+F#4 - . . . . B4 A4 | D4+G4 - . . D4+G4 - . . | E4+A4 - . . . . C#5 B4",
                1,
                8,
                gain: 0.14,
                pan: 0.35,
                echo: 0.3
            )
            .Play(
                Keys,
                "E4 G4 B4 . D5 . B4 . | F#4 A4 C#5 . E5 . C#5 . | G4 B4 D5 . F#5 . D5 . | E4 A4 D5 . E5 . B4 .",
                9,
                16,
                gain: 0.16,
                pan: 0.35,
                echo: 0.35
            )
            .Play(
                Keys,
                "C#4+F#4 - . . C#4+F#4 - . A4 | D4+F#4 - . . . . B4 A4 | D4+G4 - . . D4+G4 - . B4 | E4+A4 - . . . . . .",
                17,
                24,
                gain: 0.14,
                pan: 0.35,
                echo: 0.3
            )
            .Play(SoftBass, RoadBass, 1, 8, gain: 0.22)
            .Play(SoftBass, "E2 - - . . B1 E2 - | F#1 - - . . C#2 F#2 - | G1 - - . . D2 G2 - | A1 - - . . E2 A1 -", 9, 16, gain: 0.22)
            .Play(SoftBass, RoadBass, 17, 24, gain: 0.22)
            .Play(
                Vibes,
                "F#5 - E5 - - C#5 - - | D5 - - - . . A4 B4 | D5 - - E5 - - D5 - | C#5 - - - . . . . |"
                    + "F#5 - E5 - - A5 - - | F#5 - - - . . E5 D5 | B4 - - D5 - - E5 - | A4 - - - . . . .",
                17,
                24,
                gain: 0.2,
                pan: -0.25,
                echo: 0.7
            )
            .Play(SoftKick, "x . . x . . . . | x . . x . . x .", 5, 23, gain: 0.42)
            .Play(Rim, ". . x . . . x . | . . x . . x . .", 5, 23, gain: 0.3, pan: 0.2, echo: 0.4)
            .Play(Hat, ". . x . . . x . . . x . . . x x", 5, 8, gain: 0.12, pan: -0.3, swing: 0.25)
            .Play(Hat, "x . x x x . x x x . x x x . x x", 9, 23, gain: 0.12, pan: -0.3, swing: 0.25)
            .Render();
}
