/*
 * Keeps the session's cars and parts in memory and works out the stats of the selected car. Select
 * creates a missing car, gives the selection a fresh loadout and calls UpdateStats, which refills
 * StatsContext and the selection's figures before it raises StatsUpdated. The constructor selects
 * a first car, so both are filled from the start.
 */
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;

namespace PDLX.Session;

/// <summary>Holds cars as they left the works.</summary>
public sealed class SessionGarage : IGarageModel, IGarageStats
{
    private readonly AppConfiguration configuration;
    private readonly ITimeSource time;
    /// <summary>
    /// One instance for each part, shared by all cars that use it.
    /// </summary>
    private readonly Dictionary<VehiclePart, VehiclePartInstanceData> parts = [];
    private readonly Dictionary<VehicleBody, VehicleInstanceData> cars = [];

    /// <summary>Begins with everybody's first car.</summary>
    public SessionGarage(AppConfiguration configuration, ITimeSource time)
    {
        (this.configuration, this.time) = (configuration, time);
        // Nobody can have subscribed yet, so this first StatsUpdated reaches no one.
        Select(configuration.VehiclePartsConfig.DefaultParts.OfType<VehicleBody>().First());
    }

    public event Action? StatsUpdated;

    public IReadOnlyCollection<VehicleInstanceData> OwnedVehicles => cars.Values;

    public VehicleSelectionData VehicleSelection { get; } = new();

    public EvaluatorVariables? StatsContext { get; private set; }

    /// <summary>
    /// The selected body must have a car in the dictionary, which Select sees to.
    /// </summary>
    public VehicleInstanceData GetSelectedVehicleData() => cars[VehicleSelection.VehicleBody!];

    public IEnumerable<VehiclePartInstanceData> GetSelectedParts() => VehicleSelection.Loadout!.Select(GetInstance);

    /// <summary>Fits a car with the parts that all cars begin with. Whoever has none like it gets one.</summary>
    public void Select(VehicleBody body)
    {
        // A car that is already owned keeps its data and its acquisition time.
        if (!cars.ContainsKey(body))
            cars[body] = new VehicleInstanceData(GetInstance(body)) { History = { Acquired = time.Now } };

        // Selecting a car again also starts from a new loadout, so earlier part choices are
        // dropped. It must be complete before UpdateStats reads it.
        var loadout = VehicleSelection.Loadout = new VehicleLoadout(body);
        // The body was given to the loadout's constructor, so its own type is left out.
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
            loadout[type] = configuration.VehiclePartsConfig.DefaultParts.Find(part => part.PartType == type);
        UpdateStats();
    }

    private VehiclePartInstanceData GetInstance(VehiclePart part)
    {
        // Created on first request and then reused, so data held by an instance outlasts a change
        // of car.
        if (!parts.TryGetValue(part, out var instance))
            parts[part] = instance = new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: true);
        return instance;
    }

    private void UpdateStats()
    {
        var parts = GetSelectedParts().ToArray();
        StatsContext = VehiclePartStatsCalculator.CalculateStats(parts, vehicle: null, context: null);
        // Abilities work on the context, so they have to be applied before the gameplay stats are
        // read from it.
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, StatsContext);
        var stats = VehicleGameplayStats.FromContext(StatsContext);
        (VehicleSelection.GameplayPowerStat, VehicleSelection.GameplayTorqueStat) = (stats.Power, stats.Torque);
        (VehicleSelection.GameplayHandlingStat, VehicleSelection.GameplayEnduranceStat) = (stats.Handling, stats.Endurance);
        StatsUpdated?.Invoke();
    }
}
