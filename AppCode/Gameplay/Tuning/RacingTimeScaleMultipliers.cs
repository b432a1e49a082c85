/*
 * Combines named factors into the one time scale of the world's clock. Set, Remove and ClearAll
 * change the dictionary in the world's state and then recompute the product from all entries, so
 * taking a factor out needs no undoing. Code that edits Multipliers directly has to call Apply
 * itself.
 */
namespace PDLX.Gameplay.Tuning;

/// <summary>Named multipliers of the game's time scale. They persist across scenes.</summary>
public static class RacingTimeScaleMultipliers
{
    private const double Fastest = 100.0;

    public static Dictionary<string, float> Multipliers => World.State<State>().Multipliers;

    public static void Set(string id, float value)
    {
        Multipliers[id] = value;
        Apply();
    }

    public static void Remove(string id)
    {
        Multipliers.Remove(id);
        Apply();
    }

    public static bool Has(string id) => Multipliers.ContainsKey(id);

    public static void ClearAll()
    {
        Multipliers.Clear();
        Apply();
    }

    /// <summary>Makes time run at the product of all multipliers.</summary>
    public static void Apply()
    {
        // Starting from 1 gives normal speed without entries; 0.5 and 0.5 give 0.25, and a single
        // 0 stops time.
        var scale = 1.0;
        foreach (var multiplier in Multipliers.Values)
            scale *= multiplier;
        World.Current.Clock.TimeScale = Math.Clamp(scale, 0.0, Fastest);
    }

    private sealed class State
    {
        public Dictionary<string, float> Multipliers { get; } = [];
    }
}
