namespace Lattix.DesignConsole.Screens.Logging;

/// <summary>Which captured messages are listed, and in what form.</summary>
/// <param name="Filter">Searched in the text and in the stack trace, also when that is not shown.</param>
public sealed record LogView(
    LogKind MinLogLevel = LogKind.Info,
    StackTraceDisplayType StackTraceDisplay = StackTraceDisplayType.None,
    string Filter = ""
)
{
    /// <summary>A run of equal messages is listed once, with its length. A blank line separates the runs.</summary>
    public List<string> Format(IEnumerable<LogMessage> messages)
    {
        var texts = messages.Where(IncludeInLogs).Select(message => message.ToString(StackTraceDisplay)).ToList();
        var lines = new List<string>();
        for (var start = 0; start < texts.Count; )
        {
            var end = start + 1;
            while (end < texts.Count && texts[end] == texts[start])
                end++;

            lines.Add(texts[start]);
            if (end - start > 1)
                lines.Add($"<b>Last message repeated {end - start} times</b>");
            if (end < texts.Count)
                lines[^1] += "\n";
            start = end;
        }

        return lines;
    }

    private static int Severity(LogKind kind) =>
        kind switch
        {
            LogKind.Warning => 1,
            LogKind.Error => 2,
            LogKind.Assert => 3,
            LogKind.Exception => 4,
            _ => 0,
        };

    private bool IncludeInLogs(LogMessage message) =>
        Severity(message.LogType) >= Severity(MinLogLevel)
        && (string.IsNullOrWhiteSpace(Filter) || Matches(message.Condition) || Matches(message.StackTrace));

    private bool Matches(string text) => text.Contains(Filter, StringComparison.CurrentCultureIgnoreCase);
}
