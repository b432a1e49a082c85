namespace Lattix.Util.Maths;

/// <summary>A seed that is drawn once per installation and kept in the preference store.</summary>
internal static class StoredSeed
{
    public static int Get(string preferenceKey)
    {
        var preferences = World.Current.Preferences;
        if (preferences.GetInt(preferenceKey) == 0)
            preferences.Set(preferenceKey, SeededRandom.Shared.Next(1, int.MaxValue));
        return preferences.GetInt(preferenceKey);
    }
}
