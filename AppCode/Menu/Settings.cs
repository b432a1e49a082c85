/*
 * Reads and writes the device's preferences and passes changes on to the audio mixer, the
 * rendering quality, the notifications and the analytics. Setters store the value, apply it where
 * needed and then raise SettingsChanged, even if the value is the same as before. Stored volumes
 * and quality do not reach the engine by being read: the two Apply methods have to be called for
 * that.
 */
using Engine.Audio;
using Engine.Preferences;
using Engine.Rendering;
using Lattix.PushNotifications;
using PDLX.Analytics;
using PDLX.Notifications;

namespace PDLX.Menu;

/// <summary>The player's preferences for this device. They take effect at once and are no part of the save game.</summary>
public sealed class Settings(ILocalNotificationsManager notifications, PushManager pushManager)
{
    // The two volume keys also name the mixer's parameters.
    private const string MusicKey = "MusicVolume";
    private const string SfxKey = "SfxVolume";
    private const string VibrationKey = "VibrationEnabled";
    private const string TeamInvitesKey = "TeamInvitesEnabled";
    private const string ImperialKey = "SpeedometerUnitsImperial";
    private const string GraphicsKey = "GraphicsQuality";
    /// <summary>
    /// Lies below the lowest tier, 0, so it cannot be mistaken for a choice; the setter clamps and
    /// so cannot store it.
    /// </summary>
    private const int NeverChosen = -1;

    public event Action? SettingsChanged;

    /// <summary>From 0 to 1.</summary>
    public float MusicVolume
    {
        get => Preferences.GetFloat(MusicKey, 1f);
        set => WriteVolume(MusicKey, value);
    }

    /// <summary>From 0 to 1.</summary>
    public float SfxVolume
    {
        get => Preferences.GetFloat(SfxKey, 1f);
        set => WriteVolume(SfxKey, value);
    }

    public bool VibrationEnabled
    {
        get => ReadSwitch(VibrationKey);
        set => WriteSwitch(VibrationKey, value, AnalyticsSettingsEvents.VibrationChanged);
    }

    public bool TeamInvitesEnabled
    {
        get => ReadSwitch(TeamInvitesKey);
        set => WriteSwitch(TeamInvitesKey, value, AnalyticsSettingsEvents.TeamInvitesChanged);
    }

    /// <summary>Push and local notifications together.</summary>
    public bool NotificationsEnabled
    {
        // Comes from the push manager, as this switch has no key of its own in the preferences.
        get => pushManager.PushesEnabled;
        set
        {
            // The launch notifications are scheduled from the callback, not before enabling has
            // called back.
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
        get => ReadSwitch(ImperialKey);
        set => WriteSwitch(ImperialKey, value, AnalyticsSettingsEvents.SpeedometerUnitsChanged);
    }

    /// <summary>The number of an <see cref="AppGraphicsQualityTier"/>.</summary>
    public int GraphicsQuality
    {
        get => GetGraphicsQualityTier();
        set
        {
            // The clamped tier is used for everything below, so storage, engine and reports agree.
            var tier = ClampEngineQualityIndex(value);
            Preferences.Set(GraphicsKey, tier);
            World.Current.Rendering.Quality.SetLevel(tier);
            AnalyticsPerformanceEvents.NotifyGraphicsQualityChanged(tier);
            AnalyticsSettingsEvents.GraphicsQualityChanged((AppGraphicsQualityTier)tier);
            SettingsChanged?.Invoke();
        }
    }

    /// <summary>True below the high quality level, where races leave out their costly effects.</summary>
    public bool IsPerformanceGraphicsEnabled => World.Current.Rendering.Quality.Current.Name != QualityLevels.High;

    private static PreferenceStore Preferences => World.Current.Preferences;

    /// <summary>The player's choice, or what suits the device.</summary>
    public static int GetGraphicsQualityTier()
    {
        var chosen = Preferences.GetInt(GraphicsKey, NeverChosen);
        // A stored number above the highest tier is brought down to it; a negative one counts as
        // no choice.
        return chosen < 0 ? GetDefaultGraphicsQualityTier() : ClampEngineQualityIndex(chosen);
    }

    public static int GetDefaultGraphicsQualityTier() => AndroidDefaultGraphicsQuality.GetDefaultQualityTier();

    public static int ClampEngineQualityIndex(int value) => Math.Clamp(value, 0, (int)AppGraphicsQualityTier.High);

    /// <summary>
    /// Full volume gives 0 dB and 0.5 about -6 dB. At 0 the logarithm is negative infinity, which
    /// Max turns into the mixer's silent level.
    /// </summary>
    public static float LinearToDecibels(float volume) => Math.Max(Mixer.SilentDecibels, 20f * MathF.Log10(Math.Clamp(volume, 0f, 1f)));

    public void ApplyGraphicsQualityOnLaunch() => World.Current.Rendering.Quality.SetLevel(GetGraphicsQualityTier());

    public void ApplySavedVolumeLevelsToMainMixer()
    {
        ApplyVolume(MusicKey, MusicVolume);
        ApplyVolume(SfxKey, SfxVolume);
    }

    /// <summary>
    /// Volumes are reported here and not in their setters, so a drag that sets many values sends
    /// one report when it ends.
    /// </summary>
    public void OnMusicVolumeDragEnded() => AnalyticsSettingsEvents.MusicVolumeChanged(MusicVolume, SfxVolume);

    public void OnSfxVolumeDragEnded() => AnalyticsSettingsEvents.SfxVolumeChanged(MusicVolume, SfxVolume);

    private static void ApplyVolume(string parameter, float volume) =>
        World.Current.Audio.SetParameter(parameter, LinearToDecibels(volume));

    /// <summary>
    /// A switch that was never stored reads as on, and that includes imperial units.
    /// </summary>
    private static bool ReadSwitch(string key) => Preferences.GetInt(key, 1) != 0;

    private void WriteVolume(string key, float volume)
    {
        Preferences.Set(key, Math.Clamp(volume, 0f, 1f));
        // Gets the raw volume, which LinearToDecibels clamps in the same way as the line above.
        ApplyVolume(key, volume);
        SettingsChanged?.Invoke();
    }

    private void WriteSwitch(string key, bool isOn, Action<bool> report)
    {
        // Stored before the report and the event, so listeners that read the property see the new
        // value.
        Preferences.Set(key, isOn ? 1 : 0);
        report(isOn);
        SettingsChanged?.Invoke();
    }
}
