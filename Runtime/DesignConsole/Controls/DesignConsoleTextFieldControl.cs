using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>One line of editable text. With a getter it always shows the source, so an edit that is not applied vanishes.</summary>
public class DesignConsoleTextFieldControl(string? label, string? text, Action<string>? changed) : DesignConsoleControl
{
    private string enteredText = text ?? "";

    public DesignConsoleTextFieldControl(string? label, Func<string?> getValue, Action<string>? changed)
        : this(label, "", changed) => GetValue = getValue;

    public string? Label { get; set; } = label;

    public float FontSizeMultiplier { get; set; } = 1f;

    /// <summary>Called on every keystroke that changes the text.</summary>
    public Action<string>? Changed { get; set; } = changed;

    public Func<string?>? GetValue { get; set; }

    public string Text
    {
        get => GetValue is null ? enteredText : GetValue() ?? "";
        set
        {
            if (value == Text)
                return;

            enteredText = value;
            Changed?.Invoke(value);
        }
    }

    /// <summary>Draws a field, and returns the edited text.</summary>
    public static string DisplayOnce(string? label, string? text, float sizeMultiplier = 1f) =>
        DisplayField(label, text, StyleFor(sizeMultiplier));

    protected static GuiStyle StyleFor(float sizeMultiplier) =>
        sizeMultiplier == 1f ? Styles.TextField : Styles.TextField with { FontSize = (int)(Styles.TextField.FontSize * sizeMultiplier) };

    protected virtual string Display(string shown) => DisplayOnce(Label, shown, FontSizeMultiplier);

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // Compared with what was drawn: a source that changes by itself, such as a clock, must not look like an edit.
        var shown = Text;
        var edited = Display(shown);
        if (edited != shown)
            Text = edited;
    }

    protected override string? GetTitleForMatching() => Label;
}
