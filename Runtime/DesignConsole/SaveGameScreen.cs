using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.Saving;

namespace Lattix.DesignConsole;

/// <summary>
/// A screen that changes one save game. The console keeps its screens when another save is loaded; this one then shows a notice in
/// place of its controls, so that nothing is bought for or announced from the old save.
/// </summary>
public abstract class SaveGameScreen(string windowTitle = "Design Console") : DesignConsoleScreen(windowTitle)
{
    public const string ReplacedNotice = "The save game has been replaced. Go back and open this screen again.";

    [InjectedProperty]
    private ISaveGameBase SaveGameAtPush { get; set; } = null!;

    [InjectedProperty]
    private ISaveGameSource SaveGameSource { get; set; } = null!;

    public sealed override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        if (SaveGameSource.CurrentSaveGameBase == SaveGameAtPush)
            DrawContent(displayer);
        else
            DesignConsoleTextControl.DisplayOnce(ReplacedNotice);
    }

    protected virtual void DrawContent(IDesignConsoleDisplayer displayer) => base.OnGUI(displayer);
}
