/*
 * Edits the CustomTime object that the time screen passed in, so a change takes effect there
 * without being handed back. Each field reads its part from the one stored span and writes a new
 * total through SetSeconds, which limits it.
 */
namespace Lattix.DesignConsole.Screens.Time;

/// <summary>Edits the custom step unit by unit. An entry beyond its unit's range carries into the larger units.</summary>
internal sealed class CustomTimeScreen : DesignConsoleScreen
{
    private readonly CustomTime time;

    public CustomTimeScreen(CustomTime time)
    {
        this.time = time;
        AddPart("Seconds", 1, static span => span.Seconds);
        AddPart("Minutes", DesignConsoleTimeScreen.Minute, static span => span.Minutes);
        AddPart("Hours", DesignConsoleTimeScreen.Hour, static span => span.Hours);
        AddPart("Days", DesignConsoleTimeScreen.Day, static span => span.Days);
        // Shows the whole span in years, so 730 days also reads as 2, and an entry replaces the
        // whole value.
        AddFloatTextField(
            "Years",
            0f,
            float.MaxValue,
            () => (float)(time.Value.TotalSeconds / DesignConsoleTimeScreen.Year),
            years => time.SetSeconds((double)years * DesignConsoleTimeScreen.Year)
        );
        AddSpace();
        AddText(() => $"{time.Value}");
    }

    /// <summary>
    /// Adds only the difference to the part shown. With 1:30 stored, entering 75 seconds gives 90 +
    /// (75 - 30) = 135 seconds, or 2:15.
    /// </summary>
    private void AddPart(string label, double unitSeconds, Func<TimeSpan, int> part) =>
        AddIntTextField(
            label,
            () => part(time.Value),
            count => time.SetSeconds(time.Value.TotalSeconds + (unitSeconds * (count - part(time.Value)))),
            0,
            int.MaxValue
        );
}
