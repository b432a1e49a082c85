/*
 * Holds one captured log line and turns it into rich text with no stack trace, a short one or the
 * full one. LogView merges neighbours whose resulting text is equal, so the chosen display also
 * decides which messages count as repeats.
 */
namespace Lattix.DesignConsole.Screens.Logging;

public enum StackTraceDisplayType
{
    None = 0,
    Abbreviated = 1,
    Full = 2,
}

/// <summary>One captured line of the engine's log.</summary>
public readonly record struct LogMessage(string Condition, string StackTrace, LogKind LogType)
{
    private const int AbbreviatedLines = 3;

    /// <summary>
    /// Only leading lines that contain one of these are skipped. Two logger frames followed by A,
    /// B, C and D give A, B and C; a logger frame further down stays.
    /// </summary>
    private static readonly string[] LoggerFrames = [":Log", "Log:Tag", $"{typeof(Log).FullName}."];

    /// <summary>The first frames below those of the logger.</summary>
    public string AbbreviatedStackTrace =>
        string.Join('\n', StackTrace.Split('\n').SkipWhile(static line => LoggerFrames.Any(line.Contains)).Take(AbbreviatedLines));

    private string Headline =>
        LogType switch
        {
            LogKind.Error => $"Error: <color=red>{Condition}</color>",
            LogKind.Assert => $"Assertion: <color=red>{Condition}</color>",
            LogKind.Warning => $"<color=yellow>{Condition}</color>",
            LogKind.Exception => $"Exception: <color=red>{Condition}</color>",
            _ => Condition,
        };

    /// <summary>As rich text.</summary>
    public string ToString(StackTraceDisplayType display) =>
        display switch
        {
            StackTraceDisplayType.Abbreviated => $"{Headline}\n{AbbreviatedStackTrace}",
            StackTraceDisplayType.Full => $"{Headline}\n{StackTrace}",
            _ => Headline,
        };
}
