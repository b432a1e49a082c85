/*
 * Draws a selection grid and reports a choice only when it differs from the one shown. The
 * selection lives either in the control or behind a getter, and both cases share the static
 * DisplayOnce.
 */
namespace Lattix.DesignConsole.Controls;

/// <summary>A grid of options of which one is selected.</summary>
/// <param name="width">The number of columns; -1 puts all options in one row.</param>
public sealed class DesignConsoleSelectionGridControl(
    string? label,
    int selected,
    IReadOnlyList<string> options,
    Action<int> changed,
    int width = -1
) : DesignConsoleControl
{
    /// <summary>
    /// Null when the control keeps the selection itself.
    /// </summary>
    private readonly Func<int>? getSelected;

    /// <summary>
    /// The -1 is only a filler for the stored index, since the getter takes precedence on each
    /// pass.
    /// </summary>
    public DesignConsoleSelectionGridControl(
        string? label,
        Func<int> getSelected,
        IReadOnlyList<string> options,
        Action<int> changed,
        int width = -1
    )
        : this(label, -1, options, changed, width) => this.getSelected = getSelected;

    /// <summary>Returns the selected index.</summary>
    public static int DisplayOnce(string? label, int selected, IReadOnlyList<string> options, int width = -1)
    {
        DisplayHeading(label);
        // The tint is put back after drawing, so the button colour does not spill over to what
        // follows.
        var tint = Gui.BackgroundColor;
        Gui.BackgroundColor = ButtonTint;
        selected = Gui.SelectionGrid(selected, options, width, Styles.Option);
        Gui.BackgroundColor = tint;
        return selected;
    }

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // Asked anew on each pass, so a selection changed elsewhere appears without a call to this
        // control.
        var shown = getSelected?.Invoke() ?? selected;
        selected = DisplayOnce(label, shown, options, width);
        // Compared with the index just shown, so a change behind the getter is not reported as a
        // click: if it moves from 1 to 3, shown is already 3.
        if (selected != shown)
            changed(selected);
    }

    protected override string? GetTitleForMatching() => label;
}
