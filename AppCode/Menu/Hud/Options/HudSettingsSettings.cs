/*
 * Connects the controls of the settings page with the Settings object in both directions. Start
 * subscribes, so that each change by the player is written to Settings at once; OnEnabled copies
 * the current values into the controls, and OnDisabled saves the preferences.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Menu.Hud.Options;

/// <summary>The drawer's page that edits the player's <see cref="Menu.Settings"/>.</summary>
public sealed class HudSettingsSettings : Component, IInjectOnLoad
{
    public required HudSettingSlider Music { get; init; }

    public required HudSettingSlider Sfx { get; init; }

    public required HudSettingToggle Notifications { get; init; }

    public required HudSettingToggle Vibration { get; init; }

    public required HudSettingToggle TeamInvites { get; init; }

    public required HudSettingToggle SpeedometerUnits { get; init; }

    public required HudSettingThreggle GraphicsQuality { get; init; }

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    protected override void Start()
    {
        Music.ValueChanged += volume => Settings.MusicVolume = volume;
        // The volume itself is already set during the drag by the line above; the release is
        // reported separately.
        Music.DragEnded += Settings.OnMusicVolumeDragEnded;
        Sfx.ValueChanged += volume => Settings.SfxVolume = volume;
        Sfx.DragEnded += Settings.OnSfxVolumeDragEnded;
        Notifications.ValueChanged += isOn => Settings.NotificationsEnabled = isOn;
        Vibration.ValueChanged += isOn => Settings.VibrationEnabled = isOn;
        TeamInvites.ValueChanged += isOn => Settings.TeamInvitesEnabled = isOn;
        // True stands for imperial, which matches the MPH face that SettingsPageTemplate passes as
        // On.
        SpeedometerUnits.ValueChanged += isOn => Settings.SpeedometerUnitsImperial = isOn;
        GraphicsQuality.ValueChanged += tier => Settings.GraphicsQuality = tier;
    }

    /// <summary>
    /// Runs each time the page is shown, so changes made elsewhere appear. Refresh raises no
    /// ValueChanged, so loading the values does not write them back.
    /// </summary>
    protected override void OnEnabled()
    {
        Music.Refresh(Settings.MusicVolume);
        Sfx.Refresh(Settings.SfxVolume);
        Notifications.Refresh(Settings.NotificationsEnabled);
        Vibration.Refresh(Settings.VibrationEnabled);
        TeamInvites.Refresh(Settings.TeamInvitesEnabled);
        SpeedometerUnits.Refresh(Settings.SpeedometerUnitsImperial);
        GraphicsQuality.Refresh(Settings.GraphicsQuality);
    }

    /// <summary>Without this, the changes would reach the disk only when the game pauses or ends.</summary>
    protected override void OnDisabled() => World.Preferences.Save();
}
