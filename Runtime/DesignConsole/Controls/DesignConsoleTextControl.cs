/*
 * Shows read-only text, either as a control on a screen or through static methods that other
 * drawing code can call within its own pass. ControlOnGUI asks the getter, or takes the stored
 * text, in every pass and hands the result to one of the DisplayOnce overloads. The labelled
 * overload opens a row and then calls the unlabelled one, which picks a read-only text area for
 * selectable text and a plain label otherwise.
 */
using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>Read-only text with an optional label. Selectable text can be copied, and is never rich text.</summary>
public sealed class DesignConsoleTextControl(string? label, string? text, bool selectable = false) : DesignConsoleControl
{
    public DesignConsoleTextControl(string? text, bool selectable = false)
        : this(null, text, selectable) { }

    public DesignConsoleTextControl(Func<string?> textGetter, bool selectable = false)
        : this(null, textGetter, selectable) { }

    /// <summary>
    /// The text passed on here is never drawn while the getter is set.
    /// </summary>
    public DesignConsoleTextControl(string? label, Func<string?> textGetter, bool selectable = false)
        : this(label, "", selectable) => TextGetter = textGetter;

    public string? Label { get; set; } = label;

    public string? Text { get; set; } = text;

    /// <summary>When set, it is shown in place of <see cref="Text"/>.</summary>
    public Func<string?>? TextGetter { get; set; }

    public bool Selectable { get; set; } = selectable;

    public static void DisplayOnce(string? text, bool selectable = false, GuiLayout options = default)
    {
        if (selectable)
            Gui.TextArea(text ?? "", isReadOnly: true, Styles.PlainText, options);
        else
            Gui.Label(text ?? "", Styles.Text, options);
    }

    public static void DisplayOnce(string? label, string? text, bool selectable = false, GuiLayout options = default)
    {
        // The row closes when the method returns, so the text drawn below still lands beside the
        // label.
        using var row = Gui.BeginHorizontal();
        if (label is not null)
            Gui.Label(label, Styles.TextLabel);
        DisplayOnce(text, selectable, options);
    }

    /// <summary>Draws a text in a column of a table.</summary>
    public static void DisplayCell(string text, GuiLayout column) => Gui.Label(text, Styles.CellText, column);

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // A getter that returns null does not fall back to Text; DisplayOnce draws it as empty
        // text.
        var shown = TextGetter is null ? Text : TextGetter();
        if (string.IsNullOrEmpty(Label))
            DisplayOnce(shown, Selectable, LayoutOptions);
        else
            DisplayOnce(Label, shown, Selectable, LayoutOptions);
    }

    protected override string? GetTitleForMatching() => Label;
}
