using Lattix.Util.Device;
using Lattix.Util.UI;

namespace Lattix.Startup;

/// <summary>Tells the player that the game cannot start, and quits when the message is dismissed.</summary>
public static class StartupFailure
{
    public static void Show(Exception failure) =>
        GUIDialog.ShowAlert(
            World.Current.Scenes.Persistent.Create(nameof(StartupFailure)),
            $"The game could not start.\n\n{failure.Message}",
            "Something went wrong",
            "Quit",
            _ => ApplicationUtils.Quit()
        );
}
