/*
 * Compares the hardware's memory with a fixed minimum and remembers in the preferences that the
 * alert was shown.
 */
using Lattix.MessageQueue;

namespace PDLX.Menu.Home;

/// <summary>Tells the player once per installation that the device has less memory than the game needs.</summary>
public sealed class LowMemoryWarning(MessageQueueManager messages)
{
    public const string LowDeviceRamWarningPlayerPrefsKey = "PDLX.LowDeviceRamWarningShown";

    private const float NeededGigabytes = 3f;

    public async Task ShowIfNecessaryAsync()
    {
        var preferences = World.Current.Preferences;
        var gigabytes = World.Current.Platform.Hardware.MemoryMegabytes / 1024f;
        // A stored value other than 0 means already told. Exactly 3072 MB gives 3 and passes; 2048
        // MB gives 2 and warns.
        if (preferences.GetInt(LowDeviceRamWarningPlayerPrefsKey) != 0 || gigabytes >= NeededGigabytes)
            return;

        await messages.GameMessages.QueueAlertAsync(
            $"Your device reports {gigabytes:0.###} GB of RAM. It needs at least {NeededGigabytes:0.###} GB for a stable experience. You may experience crashes or poor performance.",
            "Warning"
        );
        // Set only after the await, so an alert that throws is tried again at the next call.
        preferences.Set(LowDeviceRamWarningPlayerPrefsKey, 1);
        preferences.Save();
    }
}
