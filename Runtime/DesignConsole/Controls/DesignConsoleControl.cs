using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>
/// A retained control of a console screen. Most controls also have a static <c>DisplayOnce</c>, for screens that draw their widgets
/// directly.
/// </summary>
public abstract class DesignConsoleControl
{
    protected static readonly Color DefaultTint = new(0.5f, 0.5f, 0.5f);

    public static event Action? ScaleChanged
    {
        add => Current.ScaleChanged += value;
        remove => Current.ScaleChanged -= value;
    }

    /// <summary>0 until the window has been opened. Only <see cref="SetScaleAndSize"/> rebuilds the styles.</summary>
    public static float Scale
    {
        get => Current.Scale;
        set => Current.Scale = value;
    }

    public static DesignConsoleStyles Styles =>
        Current.Styles ?? throw new InvalidOperationException("The console has no scale until it is opened.");

    public Color BackgroundColor { get; set; } = DefaultTint;

    public Color ContentColor { get; set; } = Color.White;

    /// <summary>Used by buttons and texts.</summary>
    public GuiLayout LayoutOptions { get; set; }

    private static State Current => World.State<State>();

    protected static ImmediateGui Gui => ImmediateGui.Current;

    /// <summary>Outside a retained control nothing has set a tint, and the skin's buttons are made for the default one.</summary>
    protected static Color ButtonTint => Gui.BackgroundColor == Color.White ? DefaultTint : Gui.BackgroundColor;

    public static void SetScaleAndSize(float newScale, float newScreenWidth)
    {
        var current = Current;
        if (current.Styles is not null && newScale == current.Scale && newScreenWidth == current.ScreenWidth)
            return;

        current.Scale = newScale;
        current.ScreenWidth = newScreenWidth;
        current.Styles = new DesignConsoleStyles(DesignConsoleDisplayer.Skin ?? GuiSkin.Default, newScale, newScreenWidth);
        current.ScaleChanged?.Invoke();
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

    private sealed class State
    {
        public Action? ScaleChanged { get; set; }

        public DesignConsoleStyles? Styles { get; set; }

        public float Scale { get; set; }

        public float ScreenWidth { get; set; }
    }
}
