using Engine.Injection;
using Lattix.DesignConsole.Controls;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Account;

/// <summary>Wipes the player's progress, or makes sure that a user is signed in.</summary>
public sealed class DesignConsoleSaveGameScreen : CheatScreen
{
    [InjectedProperty]
    private PDLXSaveManager SaveManager { get; set; } = null!;

    protected override void Build()
    {
        AddButton("Sign Out and Reset", ResetSaveGame);
        AddButton("Ensure User Exists", SaveManager.EnsureUserExists);
    }

    private void ResetSaveGame(DesignConsoleButtonControl.ButtonClickParameters click)
    {
        SaveManager.FullSaveReset();
        click.Displayer.CloseConsole();
    }
}
