using Lattix.Util.VKS;

namespace PDLX.Menu.Garage.Model;

/// <summary>One stat of one part at one level.</summary>
/// <param name="Value">What the part adds to the car's stat, with all effects.</param>
/// <param name="BaseValue">What it adds without them.</param>
/// <param name="UpgradeDelta">What the next level adds; 0 at the maximum level.</param>
public readonly record struct StatLinePresentationSnapshot(bool IsHidden, double Value, double BaseValue, int UpgradeDelta, bool AtMaxLevel)
{
    /// <summary>For a stat that the part does not change.</summary>
    public static StatLinePresentationSnapshot Hidden { get; } = new(true, double.NaN, double.NaN, 0, false);

    /// <summary>The value after the next upgrade; not a number when that changes nothing.</summary>
    public double UpgradeValue => UpgradeDelta == 0 ? double.NaN : Value + UpgradeDelta;

    /// <param name="key">The stat's variable in both contexts, which hold what the part adds to the car.</param>
    /// <returns>False, with the hidden line, when the part does not change the stat.</returns>
    public static bool TryBuildStatLinePresentation(
        string key,
        EvaluatorVariables baseStats,
        EvaluatorVariables modified,
        int delta,
        bool atMaxLevel,
        out StatLinePresentationSnapshot line
    )
    {
        var (baseValue, value) = (Read(baseStats), Read(modified));
        var isShown = modified.HasVariable(key) && (baseValue != 0.0 || value != 0.0);
        line = isShown ? new(false, value, baseValue, atMaxLevel ? 0 : delta, atMaxLevel) : Hidden;
        return isShown;

        double Read(EvaluatorVariables stats) => double.IsNaN(stats[key]) ? 0.0 : stats[key];
    }
}
