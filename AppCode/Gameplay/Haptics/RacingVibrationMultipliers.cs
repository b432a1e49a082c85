namespace PDLX.Gameplay.Haptics;

/// <summary>Named multipliers of the race's vibration. They persist across scenes.</summary>
public static class RacingVibrationMultipliers
{
    private static readonly Dictionary<string, float> Multipliers = [];

    /// <summary>The product of all multipliers.</summary>
    public static float CombinedMultiplier { get; private set; } = 1f;

    public static void Set(string id, float value)
    {
        Multipliers[id] = value;
        Combine();
    }

    public static void Remove(string id)
    {
        Multipliers.Remove(id);
        Combine();
    }

    public static bool Has(string id) => Multipliers.ContainsKey(id);

    public static void ClearAll()
    {
        Multipliers.Clear();
        Combine();
    }

    private static void Combine() => CombinedMultiplier = Multipliers.Values.Aggregate(1f, static (product, factor) => product * factor);
}
