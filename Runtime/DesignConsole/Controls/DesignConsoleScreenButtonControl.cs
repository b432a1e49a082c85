namespace Lattix.DesignConsole.Controls;

/// <summary>A button that leads to another screen, which it creates anew on every click.</summary>
public sealed class DesignConsoleScreenButtonControl(Func<string> titleGetter, Func<IDesignConsoleScreen> createScreen)
    : DesignConsoleButtonControl(titleGetter, click => click.Displayer.PushScreen(createScreen()))
{
    public DesignConsoleScreenButtonControl(string title, Func<IDesignConsoleScreen> createScreen)
        : this(() => title, createScreen) { }

    public Func<IDesignConsoleScreen> CreateScreen { get; } = createScreen;
}
