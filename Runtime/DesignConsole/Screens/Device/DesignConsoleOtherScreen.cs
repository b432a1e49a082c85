/*
 * Gathers toggles that write to the shared gameplay constants, and buttons that clear preferences
 * or handle local notifications. The controls are added once in OnPush and end with the sliders
 * for the console's window. Test notifications take one of two routes, depending on the raw API
 * toggle at the time of the click.
 */
using Engine.Injection;
using Engine.Platform;
using Lattix.DesignConsole.Screens.Engagement;
using Lattix.GameData;
using Lattix.Util.LocalNotifications;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Switches and tests that belong to no other screen.</summary>
public sealed class DesignConsoleOtherScreen() : DesignConsoleScreen("Other")
{
    private bool useRawAPI;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private LocalNotificationService LocalNotificationService { get; set; } = null!;

    [InjectedProperty]
    private INotificationPlugin NotificationPlugin { get; set; } = null!;

    private IConstants Constants => ConstantsManager.Constants;

    public override void OnPush()
    {
        // The click carries the displayer, which lets a static method close the screen.
        AddButton("Clear Player Preferences", static click => ClearPreferences(click.Displayer));
        // Switching off sets null, which removes the override and does not claim some other kind
        // of connection.
        AddToggle(
            "Pretend Connection Is Cellular",
            Constants.OverrideReachability == Reachability.ViaCarrierData,
            isOn => Constants.OverrideReachability = isOn ? Reachability.ViaCarrierData : null
        );
        AddSpace();
        AddToggle("Use Raw API", useRawAPI, isOn => useRawAPI = isOn);
        AddButton("Cancel all local notifications", LocalNotificationService.CancelAllLocalNotifications);
        // Each pass has its own variable, so every button sends the test named in its label.
        foreach (var test in TestNotification.All)
            AddButton($"Send test notification ({test.Label})", () => Send(test));
        AddSpace();
        AddSpace();
        AddToggle("No update prompt", Constants.DisallowUpdatePrompt, isOn => Constants.DisallowUpdatePrompt = isOn);
        AddSpace();
        AddToggle("Force update prompt", Constants.ForceForcedUpdatePrompt, isOn => Constants.ForceForcedUpdatePrompt = isOn);
        AddSpace();
        AddToggle("Enable SDK debug logging", Constants.UseSDKDebugLogging, isOn => Constants.UseSDKDebugLogging = isOn);
        AddSpace();
        AddControl(new ConsoleSizeControl());
    }

    /// <summary>
    /// Deletes every preference, including the analytics debug key that the backend screen stores.
    /// Save writes the deletion out before the screen closes.
    /// </summary>
    private static void ClearPreferences(IDesignConsoleDisplayer displayer)
    {
        World.Current.Preferences.DeleteAll();
        World.Current.Preferences.Save();
        displayer.PopScreen();
    }

    private void Send(TestNotification test)
    {
        if (useRawAPI)
            test.SendRawTestNotification(NotificationPlugin);
        else
            test.SendTestNotification(LocalNotificationService);
    }
}
