namespace Lattix.DesignConsole.Controls;

/// <summary>A field for a date and time. Text that is no date stays as typed, in red, and is not reported.</summary>
public sealed class DesignConsoleDateTimeControl(string? label, string text, Action<DateTime>? changed)
    : DesignConsoleTextFieldControl(label, text, typed => Report(typed, changed))
{
    public DesignConsoleDateTimeControl(string? label, DateTime date, Action<DateTime>? changed)
        : this(label, $"{date:d} {date:T}", changed) { }

    /// <summary>Draws a field for a date, and returns the edited text.</summary>
    public static string DisplayOnce(string? label, string text) =>
        DisplayField(label, text, DateTime.TryParse(text, out _) ? Styles.TextField : Styles.InvalidTextField);

    protected override string Display(string shown) => DisplayOnce(Label, shown);

    private static void Report(string text, Action<DateTime>? changed)
    {
        if (DateTime.TryParse(text, out var date))
            changed?.Invoke(date);
    }
}
