namespace Lattix.DesignConsole.Controls;

/// <summary>Several lines of editable text, below their label.</summary>
public sealed class DesignConsoleTextAreaControl : DesignConsoleTextFieldControl
{
    public DesignConsoleTextAreaControl(string? label, string? text, Action<string>? changed)
        : base(label, text, changed) { }

    public DesignConsoleTextAreaControl(string? label, Func<string?> getValue, Action<string>? changed)
        : base(label, getValue, changed) { }

    /// <summary>Draws a field of several lines, and returns the edited text.</summary>
    public static new string DisplayOnce(string? label, string? text, float sizeMultiplier = 1f)
    {
        DisplayHeading(label);
        return Gui.TextArea(text ?? "", style: StyleFor(sizeMultiplier));
    }

    protected override string Display(string shown) => DisplayOnce(Label, shown, FontSizeMultiplier);
}
