namespace Lattix.Saving.Management;

/// <summary>Keeps the time of the last synchronisation as two 32-bit halves of its ticks.</summary>
internal static class LastSyncPreference
{
    private const string HighKey = "lastSync1";
    private const string LowKey = "lastSync2";

    public static DateTime Read()
    {
        var preferences = World.Current.Preferences;
        var ticks = ((long)preferences.GetInt(HighKey) << 32) | (uint)preferences.GetInt(LowKey);
        return ticks >= 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks) : default;
    }

    public static void Write(DateTime time)
    {
        World.Current.Preferences.Set(HighKey, (int)(time.Ticks >> 32));
        World.Current.Preferences.Set(LowKey, (int)time.Ticks);
    }
}
