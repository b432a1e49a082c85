/*
 * Keeps vibration factors by name in the world's state, along with their product. Each change
 * recomputes the product, so reading it every frame needs no loop.
 */
namespace PDLX.Gameplay.Haptics;

/// <summary>Named multipliers of the race's vibration. They persist across scenes.</summary>
public static class RacingVibrationMultipliers
{
    /// <summary>The product of all multipliers.</summary>
    public static float CombinedMultiplier => World.State<State>().Combined;

    private static Dictionary<string, float> Multipliers => World.State<State>().Multipliers;

    public static void Set(string id, float value)
    {
        // A second value for the same id replaces the first and does not stack with it.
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

    /// <summary>
    /// Starts from 1, the result for no factors; 0.5 and 0.8 give 0.4. Multiplying afresh lets a
    /// factor of 0 be removed again, which dividing could not undo.
    /// </summary>
    private static void Combine() =>
        World.State<State>().Combined = Multipliers.Values.Aggregate(1f, static (product, factor) => product * factor);

    private sealed class State
    {
        public Dictionary<string, float> Multipliers { get; } = [];

        public float Combined { get; set; } = 1f;
    }
}
