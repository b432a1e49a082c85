using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole;

/// <summary>One page of the console.</summary>
public interface IDesignConsoleScreen
{
    string WindowTitle { get; set; }

    /// <summary>Draws the screen. Runs several times a frame: for layout, for each input event and for the repaint.</summary>
    void OnGUI(IDesignConsoleDisplayer displayer);

    DesignConsoleControl? FindControl(string title);

    /// <summary>Returns a copy of the control list.</summary>
    List<DesignConsoleControl> GetControls();

    /// <summary>The screen has been injected and is now current.</summary>
    void OnPush();

    void OnPop();

    /// <summary>Another screen was pushed over this one.</summary>
    void OnDisappear();

    /// <summary>The screen above this one was popped.</summary>
    void OnAppear();

    /// <summary>The console is closing on this screen.</summary>
    void OnHide();

    /// <summary>The console is opening on this screen.</summary>
    void OnShow();
}

/// <summary>The container key of the root screen.</summary>
public interface IDesignConsoleMainScreen : IDesignConsoleScreen;
