using Engine.Injection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.DesignConsole;

/// <summary>
/// A console screen that drives the services of one save game. The console keeps its screens when another save is loaded, and the
/// services of the old one could still queue dialogs or load scenes, so the screen then shows a notice in place of its controls.
/// </summary>
public abstract class SaveGameCheatScreen : CheatScreen
{
    public const string ReplacedNotice = SaveGameScreen.ReplacedNotice;

    protected SaveGameCheatScreen() { }

    protected SaveGameCheatScreen(string windowTitle)
        : base(windowTitle) { }

    protected SaveData.GameData Data => SaveGame.GameData;

    [InjectedProperty]
    protected SaveGame SaveGame { get; private set; } = null!;

    [InjectedProperty]
    protected AppConfiguration Configuration { get; private set; } = null!;

    private bool IsSaveCurrent => SaveManager.HasCurrentSaveGame && SaveManager.CurrentSaveGame == SaveGame;

    [InjectedProperty]
    private PDLXSaveManager SaveManager { get; set; } = null!;

    public sealed override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        if (IsSaveCurrent)
            base.OnGUI(displayer);
        else
            DesignConsoleTextControl.DisplayOnce(ReplacedNotice);
    }
}
