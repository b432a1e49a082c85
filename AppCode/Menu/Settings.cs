using Engine.Rendering;
using Lattix.PushNotifications;
using PDLX.Analytics;
using PDLX.Notifications;

namespace PDLX.Menu;

/// <summary>What the player has chosen for this device.</summary>
public sealed class Settings(ILocalNotificationsManager notifications, PushManager pushManager)
{
    private const string VibrationKey = "VibrationEnabled";
    private const string ImperialKey = "SpeedometerUnitsImperial";
    private const string GraphicsKey = "GraphicsQuality";
    private const int NeverChosen = -1;

    public event Action? SettingsChanged;

    public bool VibrationEnabled
    {
        get => Read(VibrationKey);
        set => Write(VibrationKey, value);
    }

    /// <summary>Push and local notifications together.</summary>
    public bool NotificationsEnabled
    {
        get => pushManager.PushesEnabled;
        set
        {
            if (value)
                notifications.EnableNotifications(_ => notifications.ScheduleLaunchNotifications());
            else
                notifications.DisableNotifications();
            AnalyticsSettingsEvents.NotificationsChanged(value);
            SettingsChanged?.Invoke();
        }
    }

    /// <summary>Miles per hour in place of kilometres.</summary>
    public bool SpeedometerUnitsImperial
    {
        get => Read(ImperialKey);
        set => Write(ImperialKey, value);
    }

    /// <summary>Speed goes before beauty.</summary>
    public bool IsPerformanceGraphicsEnabled => World.Current.Rendering.Quality.Current.Name != QualityLevels.High;

    /// <summary>The player's choice, or what suits the device.</summary>
    public static int GetGraphicsQualityTier()
    {
        var chosen = World.Current.Preferences.GetInt(GraphicsKey, NeverChosen);
        return chosen < 0 ? AndroidDefaultGraphicsQuality.GetDefaultQualityTier() : Math.Min(chosen, (int)AppGraphicsQualityTier.High);
    }

    public void ApplyGraphicsQualityOnLaunch() => World.Current.Rendering.Quality.SetLevel(GetGraphicsQualityTier());

    private static bool Read(string key) => World.Current.Preferences.GetInt(key, 1) != 0;

    private void Write(string key, bool value)
    {
        World.Current.Preferences.Set(key, value ? 1 : 0);
        SettingsChanged?.Invoke();
    }
}
