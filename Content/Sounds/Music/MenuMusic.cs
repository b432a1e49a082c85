using PDLX.Content.Sounds.Synthesis;
using static PDLX.Content.Sounds.Music.Band;

namespace PDLX.Content.Sounds.Music;

/// <summary>The garage after midnight: slow, warm, with long gaps, so that it can run for an hour.</summary>
internal static class MenuMusic
{
    private const int Bars = 24;

    private const string VerseChords = "B3+D4+F#4+A4 - - - | B3+D4+F#4+G4 - - - | A3+C#4+E4+F#4 - - - | A3+C#4+E4+B4 - - -";
    private const string BridgeChords =
        "B3+D4+E4+G4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | A3+C#4+E4+B4 - - - |"
        + "B3+D4+E4+G4 - - - | A3+C#4+E4+F#4 - - - | B3+D4+F#4+G4 - - - | B3+C#4+E4+F#4 - - -";

    public static Wave[] Render() =>
        new Score(beatsPerMinute: 84.0, Bars)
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
            .Play(SoftBass, "B1 - - . . B1 - . | G1 - - . . . D2 - | D2 - - . . D2 - . | A1 - - . . . E2 -", 1, 8, gain: 0.22)
            .Play(SoftBass, "E2 - - . . E2 - . | F#1 - - . . . F#2 - | G1 - - . . G1 - . | A1 - - . . . E2 -", 9, 15, gain: 0.22)
            .Play(SoftBass, "F#1 - - . F#2 - F#1 -", 16, 16, gain: 0.22)
            .Play(SoftBass, "B1 - - . . B1 - . | G1 - - . . . D2 - | D2 - - . . D2 - . | A1 - - . . . E2 -", 17, 24, gain: 0.22)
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
}
