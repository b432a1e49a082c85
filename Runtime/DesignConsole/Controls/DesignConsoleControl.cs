using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>
/// A retained control of a console screen. Most controls also have a static <c>DisplayOnce</c>, for screens that draw their widgets
/// directly.
/// </summary>
public abstract class DesignConsoleControl
{
    protected static readonly Color DefaultTint = new(0.5f, 0.5f, 0.5f);

    private static DesignConsoleStyles? styles;
    private static float screenWidth;

    public static event Action? ScaleChanged;

    /// <summary>0 until the window has been opened. Only <see cref="SetScaleAndSize"/> rebuilds the styles.</summary>
    public static float Scale { get; set; }

    public static DesignConsoleStyles Styles =>
        styles ?? throw new InvalidOperationException("The console has no scale until it is opened.");

    public Color BackgroundColor { get; set; } = DefaultTint;

    public Color ContentColor { get; set; } = Color.White;

    /// <summary>Used by buttons and texts.</summary>
    public GuiLayout LayoutOptions { get; set; }

    protected static ImmediateGui Gui => ImmediateGui.Current;

    /// <summary>Outside a retained control nothing has set a tint, and the skin's buttons are made for the default one.</summary>
    protected static Color ButtonTint => Gui.BackgroundColor == Color.White ? DefaultTint : Gui.BackgroundColor;

    public static void SetScaleAndSize(float newScale, float newScreenWidth)
    {
        if (styles is not null && newScale == Scale && newScreenWidth == screenWidth)
            return;

        Scale = newScale;
        screenWidth = newScreenWidth;
        styles = new DesignConsoleStyles(DesignConsoleDisplayer.Skin ?? GuiSkin.Default, newScale, newScreenWidth);
        ScaleChanged?.Invoke();
    }

    public void OnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        var gui = Gui;
        gui.BackgroundColor = BackgroundColor;
        gui.ContentColor = ContentColor;
        try
        {
            ControlOnGUI(displayer, screen);
        }
        finally
        {
            gui.BackgroundColor = gui.ContentColor = Color.White;
        }
    }

    public virtual bool MatchTitle(string title) => !string.IsNullOrWhiteSpace(title) && GetTitleForMatching() == title;

    internal static void Reset()
    {
        styles = null;
        Scale = 0f;
        ScaleChanged = null;
    }

    protected static void DisplayLabel(string? label)
    {
        if (label is not null)
            Gui.Label(label, Styles.Label);
    }

    /// <summary>Draws a label that stands on its own line, above its control.</summary>
    protected static void DisplayHeading(string? label)
    {
        if (label is not null)
            Gui.Label(label, Styles.Text);
    }

    /// <summary>Draws an optional label and a one-line field beside it; returns the edited text.</summary>
    protected static string DisplayField(string? label, string? text, GuiStyle style)
    {
        using var row = Gui.BeginHorizontal();
        DisplayLabel(label);
        return Gui.TextField(text ?? "", style: style);
    }

    protected abstract void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen);

    /// <summary>The title by which the control is found, or null.</summary>
    protected abstract string? GetTitleForMatching();
}
