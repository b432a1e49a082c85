using Engine.Rendering;

namespace PDLX.Menu;

/// <summary>What the player has chosen for this device.</summary>
public sealed class Settings
{
    private const string VibrationKey = "VibrationEnabled";
    private const string ImperialKey = "SpeedometerUnitsImperial";

    public event Action? SettingsChanged;

    public bool VibrationEnabled
    {
        get => Read(VibrationKey);
        set => Write(VibrationKey, value);
    }

    /// <summary>Miles per hour in place of kilometres.</summary>
    public bool SpeedometerUnitsImperial
    {
        get => Read(ImperialKey);
        set => Write(ImperialKey, value);
    }

    /// <summary>Speed goes before beauty.</summary>
    public bool IsPerformanceGraphicsEnabled => World.Current.Rendering.Quality.Current.Name != QualityLevels.High;

    private static bool Read(string key) => World.Current.Preferences.GetInt(key, 1) != 0;

    private void Write(string key, bool value)
    {
        World.Current.Preferences.Set(key, value ? 1 : 0);
        SettingsChanged?.Invoke();
    }
}
