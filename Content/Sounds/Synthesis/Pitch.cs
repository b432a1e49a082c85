namespace PDLX.Content.Sounds.Synthesis;

/// <summary>Notes by name, as musicians write them: "A4" is 440 Hz, "F#3" and "Bb2" lie between the white keys.</summary>
internal static class Pitch
{
    private const string Steps = "C D EF G A B";

    public static double Of(string note) => 440.0 * Math.Pow(2.0, (KeyOf(note) - 69) / 12.0);

    public static int KeyOf(string note)
    {
        var shift = note[1] switch
        {
            '#' => 1,
            'b' => -1,
            _ => 0,
        };
        return Steps.IndexOf(note[0], StringComparison.Ordinal) + shift + (12 * (note[^1] - '0' + 1));
    }
}
