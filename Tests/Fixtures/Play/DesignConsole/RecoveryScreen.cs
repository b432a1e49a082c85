/*
 * Fills in what the generic recovery screen leaves to a game: the controls to offer, how a stored
 * record becomes a save game, and where its data can be browsed. The services come from the
 * running game that is passed in.
 */
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Inspection;
using Lattix.DesignConsole.Screens.Accounts;
using Lattix.Saving.DataStorage;
using PDLX.SaveData;

namespace Tests.Play.DesignConsole;

/// <summary>The framework's data recovery screen for the game's save types. The game itself has none.</summary>
public sealed class RecoveryScreen(HeadlessGame game) : DesignConsoleDataRecoveryScreen<MainData, SaveGame, PDLX.SaveData.GameData>
{
    protected override void AddRecoveryControls(List<DesignConsoleControl> controls)
    {
        AddDefaultCurrencyControls(controls);
        AddDefaultInventoryControls(controls);
    }

    /// <summary>
    /// Builds the save through the container's factory from the record's own three parts, so the
    /// screen works on that record and not on the save being played.
    /// </summary>
    protected override SaveGame CreateSaveGame(MainData record) =>
        game.Resolve<Func<PDLX.SaveData.GameData, IdentityData, MergedTransactionData, SaveGame>>()(
            record.GameData,
            record.IdentityData,
            record.TransactionData
        );

    protected override void GotoBrowseAllDataScreen(DesignConsoleButtonControl.ButtonClickParameters parameters, SaveGame saveGame) =>
        parameters.Displayer.PushScreen(new DesignConsoleObjectEditorScreen("Game Data", saveGame.GameData));
}
