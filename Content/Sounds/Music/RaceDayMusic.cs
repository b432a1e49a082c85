/*
 * Writes out the race day piece and renders it as a left and a right wave that loop, since
 * RingsOut is not set. Bars 1 to 8 bring the riff, 9 to 16 the bridge, 17 to 24 the riff with the
 * hook on top, and 25 to 32 a break that builds up again. Each Play names its own bars and the
 * score sums them, so parts meet by their bar numbers and not by the order of the calls.
 */
using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Music.Band;

namespace PDLX.Content.Sounds.Music;

/// <summary>Race day: a riff that pushes, a tune to hum, and a breath before it starts again.</summary>
internal static class RaceDayMusic
{
    /// <summary>
    /// Sets the length alone: 32 bars of 1.905 s make 61 s. The bar numbers in Render are written
    /// by hand and do not follow it.
    /// </summary>
    private const int Bars = 32;

    /// <summary>
    /// Single notes are enough, as Guitar adds the fifth and the octave to each. The first bar
    /// strikes on steps 1, 4 and 7, against the even beat of the kick.
    /// </summary>
    private const string Riff = "B2 . . B2 . . B2 . | B2 . . B2 . D3 - . | G2 . . G2 . . G2 . | A2 . . A2 . A2 - .";
    private const string RiffBass =
        "B1 B1 B1 B1 B1 B1 B1 A1 | B1 B1 B1 B1 B1 B1 D2 D2 | G1 G1 G1 G1 G1 G1 G1 G1 | A1 A1 A1 A1 A1 A1 F#1 A1";
    private const string Bridge = "E2 - - - E2 - - - | G2 - - - G2 - - - | B2 - - - B2 - - - | A2 - - - A2 - - -";
    /// <summary>
    /// Jumps up an octave on steps 3 and 7, where the snare hits.
    /// </summary>
    private const string BridgeBass =
        "E1 E1 E2 E1 E1 E1 E2 E1 | G1 G1 G2 G1 G1 G1 G2 G1 | B1 B1 B2 B1 B1 B1 B2 B1 | A1 A1 A2 A1 A1 A1 A2 A1";
    private const string Hook = "F#5 - E5 F#5 - D5 - B4 | D5 - - E5 - F#5 - - | G5 - F#5 E5 - D5 - B4 | C#5 - - E5 - A4 - -";

    /// <summary>
    /// The second guitar joins on the right in bar 5. In bar 32 the kick is silent and the snare
    /// doubles to 16 strokes, while F# in the chords and the bass pulls back to the B of bar 1.
    /// </summary>
    public static Wave[] Render() =>
        new Score(beatsPerMinute: 126.0, Bars)
            .Play(Guitar, Riff, 1, 8, gain: 0.17, pan: -0.6, echo: 0.1)
            .Play(Guitar, Riff, 17, 24, gain: 0.17, pan: -0.6, echo: 0.1)
            .Play(Guitar, Riff, 5, 8, gain: 0.15, pan: 0.65, echo: 0.1)
            .Play(Guitar, Riff, 17, 24, gain: 0.15, pan: 0.65, echo: 0.1)
            .Play(Guitar, Bridge, 9, 16, gain: 0.17, pan: -0.6, echo: 0.15)
            .Play(Guitar, "F#2 - - - - - - -", 32, 32, gain: 0.16, echo: 0.3)
            .Play(HardBass, RiffBass, 1, 8, gain: 0.2)
            .Play(HardBass, BridgeBass, 9, 16, gain: 0.2)
            .Play(HardBass, RiffBass, 17, 24, gain: 0.2)
            .Play(HardBass, "E1 . . . E1 . . . | G1 . . . G1 . . . | A1 . . . A1 . . . | F#1 . . . F#1 . . .", 25, 28, gain: 0.2)
            .Play(
                HardBass,
                "E1 E1 E1 E1 E1 E1 E1 E1 | G1 G1 G1 G1 G1 G1 G1 G1 | A1 A1 A1 A1 A1 A1 A1 A1 | F#1 F#1 F#1 F#1 F#1 F#1 F#1 F#1",
                29,
                32,
                gain: 0.2
            )
            .Play(
                Lead,
                "B4 - - - D5 - E5 - | D5 - - - B4 - - - | F#5 - - - E5 - D5 - | E5 - - - C#5 - - -",
                9,
                16,
                gain: 0.2,
                pan: 0.2,
                echo: 0.5
            )
            .Play(Lead, Hook, 17, 24, gain: 0.22, pan: 0.1, echo: 0.4)
            .Play(Pad, "G3+B3+E4 - - - | G3+B3+D4 - - - | A3+C#4+E4 - - - | F#3+A#3+C#4 - - -", 25, 32, gain: 0.1, echo: 0.4)
            .Play(
                Keys,
                "B4 E5 G5 E5 B4 E5 G5 E5 | B4 D5 G5 D5 B4 D5 G5 D5 | A4 C#5 E5 C#5 A4 C#5 E5 C#5 | A#4 C#5 F#5 C#5 A#4 C#5 F#5 C#5",
                25,
                32,
                gain: 0.13,
                pan: -0.3,
                echo: 0.4
            )
            .Play(Kick, "x . x . x . x .", 1, 24, gain: 0.6)
            .Play(Kick, "x . . . x . . .", 29, 31, gain: 0.6)
            .Play(Snare, ". . x . . . x .", 1, 24, gain: 0.55, echo: 0.15)
            .Play(Snare, "x x x x x x x x", 31, 31, gain: 0.3, echo: 0.15)
            .Play(Snare, "x x x x x x x x x x x x x x x x", 32, 32, gain: 0.35, echo: 0.15)
            .Play(Hat, "x x x x x x x x x x x x x x x x", 1, 28, gain: 0.2, pan: 0.3)
            .Play(OpenHat, ". x . x . x . x", 9, 24, gain: 0.16, pan: -0.3)
            .Render();
}
