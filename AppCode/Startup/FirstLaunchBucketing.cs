namespace PDLX.Startup;

/// <summary>Gives each installation a lasting random value per start-up experiment.</summary>
public static class FirstLaunchBucketing
{
    public const string PreferenceKeyPrefix = "FirstLaunchBucket.";

    public static string GetPreferenceKey(string testId) => PreferenceKeyPrefix + testId;

    public static float RandomValue() => SeededRandom.Shared.NextSingle();

    /// <returns>From 0 up to, but not including, 1.</returns>
    public static float GetOrAssignValue(string testId)
    {
        var (preferences, key) = (World.Current.Preferences, GetPreferenceKey(testId));
        if (preferences.Has(key))
            return preferences.GetFloat(key);

        var value = RandomValue();
        preferences.Set(key, value);
        preferences.Save();
        Log.D($"Assigned first-launch bucket value {value} for test {testId}");
        return value;
    }
}
