using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;

namespace PDLX.Session;

/// <summary>Holds one car as it left the works.</summary>
public sealed class SessionGarage : IGarageModel, IGarageStats
{
    private readonly AppConfiguration configuration;

    /// <summary>Begins with everybody's first car.</summary>
    public SessionGarage(AppConfiguration configuration)
    {
        this.configuration = configuration;
        Select(configuration.VehiclePartsConfig.DefaultParts.OfType<VehicleBody>().First());
    }

    public event Action? StatsUpdated;

    public VehicleSelectionData VehicleSelection { get; } = new();

    public EvaluatorVariables? StatsContext { get; private set; }

    public IEnumerable<VehiclePartInstanceData> GetSelectedParts() =>
        VehicleSelection.Loadout!.Select(static part => new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: true));

    /// <summary>Fits a car with the parts that all cars begin with.</summary>
    public void Select(VehicleBody body)
    {
        var loadout = VehicleSelection.Loadout = new VehicleLoadout(body);
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
            loadout[type] = configuration.VehiclePartsConfig.DefaultParts.Find(part => part.PartType == type);
        UpdateStats();
    }

    private void UpdateStats()
    {
        var parts = GetSelectedParts().ToArray();
        StatsContext = VehiclePartStatsCalculator.CalculateStats(parts, vehicle: null, context: null);
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, StatsContext);
        var stats = VehicleGameplayStats.FromContext(StatsContext);
        (VehicleSelection.GameplayPowerStat, VehicleSelection.GameplayTorqueStat) = (stats.Power, stats.Torque);
        (VehicleSelection.GameplayHandlingStat, VehicleSelection.GameplayEnduranceStat) = (stats.Handling, stats.Endurance);
        StatsUpdated?.Invoke();
    }
}
