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
}
