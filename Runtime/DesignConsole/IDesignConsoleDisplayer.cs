using Engine.Gui;

namespace Lattix.DesignConsole;

/// <summary>The console window, as its screens see it.</summary>
public interface IDesignConsoleDisplayer
{
    GuiRect WindowRect { get; }

    /// <summary>Setting it keeps the window's position.</summary>
    Vector2 WindowSize { get; set; }

    Vector2 MaxWindowSize { get; }

    /// <summary>The user's zoom factor. Changing it also resets the window's size and position.</summary>
    float RequestedScale { get; set; }

    void ShowDesignConsole();

    /// <summary>Injects the screen with the services of the current save game and shows it above the current one.</summary>
    void PushScreen(IDesignConsoleScreen screen);

    void PopScreen();

    /// <summary>Closes the window. The stack of screens is kept for the next opening.</summary>
    void CloseConsole();
}
