using Lattix.GameData;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>
/// One part as screens show it. The stats are expensive and only the detail panel reads them, so they are calculated on first use after
/// each change.
/// </summary>
public sealed class PartViewModel(VehiclePartInstanceData part, VehiclePartManagementModel model, CarRestorationModel restorations)
{
    public const string MaterialIcon = "⚙";

    private CalculatedStats? stats;

    public event Action? Changed;

    public string Name => part.Part.Name ?? "";

    public string Type => part.Part.PartType!.DisplayName;

    public string Rarity => part.Part.Rarity!.DisplayName;

    /// <summary>"-" for a part that is not owned.</summary>
    public string Level => PartStatsLevelPresentation.FormatLevel(IsOwned ? part.Level : -1);

    public bool IsOwned => model.IsOwned(part);

    public bool IsEquippedPart => model.IsEquippedPart(part);

    /// <inheritdoc cref="VehiclePartManagementModel.HasPartsToUpgrade"/>
    public bool HasPartsToUpgrade => model.HasPartsToUpgrade(part);

    /// <summary>Material and cash on a line each; null when there is no next upgrade.</summary>
    public string? UpgradeCost =>
        Cost is [var material, var cash] ? $"{MaterialIcon}{material.Balance}/{material.Amount:N0}\n{cash}" : null;

    /// <summary>The material alone, for cards.</summary>
    public string? UpgradeCostTruncated => Cost is [var material, ..] ? $"<b>{material.Balance}</b>/{material.Amount:N0}" : null;

    /// <summary>The material owned as a fraction of what the next upgrade needs; it may exceed 1.</summary>
    public float UpgradeProgressAmount => Cost is [var material, ..] ? (float)material.Balance / Math.Max(1, material.Amount) : 0f;

    /// <summary>Null unless the part is a car that is restored from project parts.</summary>
    public string? RestorationProgressText =>
        Project is { } project ? $"Restoration\n{restorations.PartsOwnedClamped(project)}/{project.QuantityNeeded}" : null;

    /// <summary>From 0 to 1.</summary>
    public float RestorationProgressAmount =>
        Project is { } project ? restorations.GetRestorationEntryViewModel(project).PercentComplete : 0f;

    public string AbilityDescription => Stats.AbilityDescription;

    private ISpendable[]? Cost => IsOwned ? model.GetUpgradeCost(part) : null;

    private ProjectPart? Project => part.Part is VehicleBody body ? restorations.GetProjectPartFor(body) : null;

    private CalculatedStats Stats => stats ??= Calculate();

    public StatInfo GetStat(PartStat stat)
    {
        var line = Stats.Level[stat];
        return new StatInfo(StatLineText.FormatStatDisplay(line), line.Value / Stats.FullBar, line.UpgradeValue / Stats.FullBar);
    }

    internal bool DependsOnItem(string id) => part.Part.UpgradeMaterial?.ID == id || Project?.ID == id;

    internal void Refresh()
    {
        stats = null;
        Changed?.Invoke();
    }

    private CalculatedStats Calculate()
    {
        var differences = model.CalculatePartStats(part);
        var level = PartStatsLevelPresentation.Build(part, IsOwned, differences);
        var highest = level.Lines.Values.Max(static line => line.IsHidden ? 0 : (int)line.Value);
        var ability = VehiclePartStatsCalculator.DescribeAbility(part, differences.Final);
        return new CalculatedStats(level, Math.Max(part.Part.PartType!.DefaultMaxStatForDisplay, highest), ability ?? "");
    }

    /// <param name="Text">Null when the part does not change the stat.</param>
    /// <param name="FillAmount">The length of the bar; not a number when the part does not change the stat.</param>
    /// <param name="UpgradeFillAmount">The length after the next upgrade; not a number when there is none.</param>
    public readonly record struct StatInfo(string? Text, double FillAmount, double UpgradeFillAmount);

    private sealed record CalculatedStats(PartStatsLevelPresentation Level, int FullBar, string AbilityDescription);
}
