using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>A button with a fixed or a computed title.</summary>
public class DesignConsoleButtonControl(
    Func<string> titleGetter,
    DesignConsoleButtonControl.ClickWithParameters click,
    object? context = null
) : DesignConsoleControl
{
    public DesignConsoleButtonControl(string title, ClickWithParameters click, object? context = null)
        : this(() => title, click, context) { }

    public DesignConsoleButtonControl(string title, ClickWithNoParameters click)
        : this(title, _ => click()) { }

    public delegate void ClickWithParameters(ButtonClickParameters parameters);

    public delegate void ClickWithNoParameters();

    /// <summary>Setting it replaces a title getter.</summary>
    public string Title
    {
        get => titleGetter();
        set => titleGetter = () => value;
    }

    /// <summary>Returns true in the pass in which the button was clicked.</summary>
    public static bool DisplayOnce(string title, GuiLayout options = default)
    {
        var tint = Gui.BackgroundColor;
        Gui.BackgroundColor = ButtonTint;
        var isClicked = Gui.Button(title, Styles.Button, options);
        Gui.BackgroundColor = tint;
        return isClicked;
    }

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        if (Gui.Button(Title, Styles.Button, LayoutOptions))
            click(new ButtonClickParameters(displayer, screen, context));
    }

    protected override string GetTitleForMatching() => Title;

    /// <param name="Screen">The screen that owns the button.</param>
    /// <param name="Context">What the button was given at construction.</param>
    public readonly record struct ButtonClickParameters(IDesignConsoleDisplayer Displayer, IDesignConsoleScreen Screen, object? Context);
}
