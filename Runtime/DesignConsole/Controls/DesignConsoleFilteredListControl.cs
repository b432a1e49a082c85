namespace Lattix.DesignConsole.Controls;

/// <summary>A "Filter" field over one group of controls per item. The items are read once, at construction.</summary>
public sealed class DesignConsoleFilteredListControl<T> : DesignConsoleControlGroup
{
    /// <summary>Null until the field is first edited.</summary>
    private string? filter;

    public DesignConsoleFilteredListControl(
        IEnumerable<T> items,
        Func<T, IEnumerable<string?>> getFilterStrings,
        Func<T, IEnumerable<DesignConsoleControl>> getControls
    )
    {
        Controls.Add(new DesignConsoleTextFieldControl("Filter", "", text => filter = text.Trim()));
        Controls.Add(new DesignConsoleTextControl(""));
        foreach (var item in items)
        {
            var terms = getFilterStrings(item).Select(static term => term?.Trim() ?? "").Where(static term => term.Length > 0).ToArray();
            Controls.Add(new DesignConsoleControlGroup(() => Matches(terms), getControls(item)));
        }
    }

    private bool Matches(string[] terms) =>
        filter is null || Array.Exists(terms, term => term.Contains(filter, StringComparison.OrdinalIgnoreCase));
}
