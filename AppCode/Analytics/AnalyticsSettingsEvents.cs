/*
 * Reports each changed setting with its new value. Volume changes also refresh two analytics
 * variables, which only say whether music and effects are on; at launch the same variables are set
 * without an event. Plain switches share SendToggle.
 */
using Lattix.Analytics;
using PDLX.Menu;

namespace PDLX.Analytics;

/// <summary>Analytics events for changes in the settings.</summary>
public static class AnalyticsSettingsEvents
{
    private const string UserPropertyMusicOn = "Music On";
    private const string UserPropertySfxOn = "SFX On";

    /// <summary>
    /// The event carries only the music volume; sfx is needed because both variables are refreshed
    /// together.
    /// </summary>
    public static void MusicVolumeChanged(float music, float sfx)
    {
        Log.D($"settings music volume changed: {music:0.##}");
        BackendEvents.Send("Music Volume Changed", new() { ["volume"] = music });
        SetAudioUserProperties(music, sfx);
    }

    public static void SfxVolumeChanged(float music, float sfx)
    {
        Log.D($"settings sfx volume changed: {sfx:0.##}");
        BackendEvents.Send("Sfx Volume Changed", new() { ["volume"] = sfx });
        SetAudioUserProperties(music, sfx);
    }

    public static void NotificationsChanged(bool enabled) => SendToggle("notifications", "Notifications Toggled", enabled);

    public static void VibrationChanged(bool enabled) => SendToggle("vibration", "Vibration Toggled", enabled);

    public static void TeamInvitesChanged(bool enabled) => SendToggle("team invites", "Team Invites Toggled", enabled);

    public static void SpeedometerUnitsChanged(bool imperial)
    {
        Log.D($"settings speedometer units changed: {(imperial ? "imperial" : "metric")}");
        BackendEvents.Send("Speedometer Units Toggled", new() { ["imperial"] = imperial });
    }

    /// <summary>
    /// Sends only the event. The analytics variable for the quality is set in
    /// AnalyticsPerformanceEvents.
    /// </summary>
    public static void GraphicsQualityChanged(AppGraphicsQualityTier tier)
    {
        Log.D($"settings graphics quality changed: {tier}");
        BackendEvents.Send("Gfx Quality Changed", new() { ["tier"] = tier.ToString() });
    }

    public static void SyncAudioUserPropertiesOnLaunch(float music, float sfx) => SetAudioUserProperties(music, sfx);

    /// <summary>
    /// Reduces a volume to on or off: 0.01 still counts as on, 0 as off.
    /// </summary>
    public static void SetAudioUserProperties(float music, float sfx)
    {
        AnalyticsManager.SetVariable(UserPropertyMusicOn, music > 0f ? "true" : "false");
        AnalyticsManager.SetVariable(UserPropertySfxOn, sfx > 0f ? "true" : "false");
    }

    /// <summary>
    /// The setting's name appears only in the log; eventName is what the backend receives.
    /// </summary>
    private static void SendToggle(string setting, string eventName, bool enabled)
    {
        Log.D($"settings {setting} changed: {enabled}");
        BackendEvents.Send(eventName, new() { ["enabled"] = enabled });
    }
}
