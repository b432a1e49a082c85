/*
 * Follows one changed constant through restarts to show when a save slot keeps it: the change
 * survives while slot 2 is in use and is dropped once autosave is off.
 */
using Lattix.GameData;
using PDLX.Gameplay.Tuning;

namespace Tests.Play.DesignConsole;

public sealed class ConstantSlotTests
{
    [Fact]
    public void Constants_outlive_a_restart_only_while_a_slot_is_in_use()
    {
        using var game = HeadlessGame.Start();
        var console = game.OpenConsole().Type("Search", "sAVE:");
        Assert.Equal(["Save: Not Saving Changes", "Dismiss"], console.Buttons);

        console.Press("Save: Not Saving Changes", "Slot 2...", "Use slot");
        Assert.Equal(["Back", "Dismiss"], console.Buttons);
        Constants().AccessLockedMenuPages = true;
        console.Press("Dismiss");
        game.Restart();
        Assert.True(Constants().AccessLockedMenuPages);

        game.OpenConsole("Save: Writing to slot 2", "Disable Autosave", "Dismiss");
        game.Restart();
        Assert.False(Constants().AccessLockedMenuPages);

        // The file in slot 2 outlived the switch to not saving, so loading it brings the value
        // back. Clearing the slot afterwards deletes the file but leaves the loaded value alone.
        console = game.OpenConsole("Save: Not Saving Changes", "Slot 2...", "Load configuration from slot", "Clear this slot");
        Assert.True(Constants().AccessLockedMenuPages);
        Assert.True(console.Shows("Deleted. No data exists in this file."));

        // Resolved on each call because the game is restarted in between.
        GameplayConfigurationConstants Constants() =>
            (GameplayConfigurationConstants)game.Resolve<GameplayConfigurationConstantsManager>().Constants;
    }
}
