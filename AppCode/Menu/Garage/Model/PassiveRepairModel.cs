using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;

namespace PDLX.Menu.Garage.Model;

/// <summary>Cars repair themselves over time. Their durability is a stored snapshot plus the repair accrued since.</summary>
public sealed class PassiveRepairModel
{
    private readonly SaveData.GameData gameData;
    private readonly ITimeSource time;
    private readonly AppConfiguration configuration;
    private readonly EvaluatorVariablesFactory variables;
    private readonly ExpirablesManager expirables;
    private readonly GameplayConfigurationConstantsManager constants;
    private readonly Dictionary<string, double> rateByInstanceId = [];

    public PassiveRepairModel(
        SaveData.GameData gameData,
        ITimeSource time,
        AppConfiguration configuration,
        EvaluatorVariablesFactory variables,
        SponsorshipModel sponsorships,
        SponsorshipController sponsorshipController,
        CrewModel crew,
        ExpirablesManager expirables,
        GameplayConfigurationConstantsManager constants
    )
    {
        this.gameData = gameData;
        this.time = time;
        this.configuration = configuration;
        this.variables = variables;
        this.expirables = expirables;
        this.constants = constants;

        // Before a change the time so far is credited at the old rate; after it the cached rate is dropped.
        sponsorships.SponsorshipWillActivate += _ => ApplyPassiveRepairToAllVehicles();
        sponsorshipController.SponsorshipsChanged += ApplyPassiveRepairToAllVehicles;
        crew.CrewWillChange += ApplyPassiveRepairToAllVehicles;
        crew.CrewChanged += ApplyPassiveRepairToAllVehicles;
    }

    /// <summary>With the car and its previous and new snapshot value.</summary>
    public event Action<VehicleInstanceData, float, float>? DurabilitySet;

    private bool IsFrozen => constants.Constants is GameplayConfigurationConstants { FreezePassiveRepair: true };

    /// <summary>Credits the time during which the game was closed.</summary>
    public void BecomeCurrentGame()
    {
        var now = time.Now;
        DateTime[] expirations = [.. configuration.Expirables.Select(item => expirables.GetExpirationDate(item)).Order()];
        foreach (var car in gameData.OwnedVehicles.ToArray())
        {
            if (car.DurabilitySnapshotTime == default)
                car.DurabilityAtSnapshot = car.MaxDurability;
            else
                SetDurability(car, car.DurabilityAtSnapshot + GetOfflineRepair(car, now, expirations));
        }
    }

    public float GetCurrentDurabilityForVehicle(VehicleInstanceData car)
    {
        var max = car.MaxDurability;
        if (car.DurabilityAtSnapshot >= max || car.DurabilitySnapshotTime == default)
            return max;

        var minutes = (time.Now - car.DurabilitySnapshotTime).TotalMinutes;
        var repaired = minutes > 0.0 ? (float)(minutes * CalculatePassiveRepairRatePerMinute(car, car.DurabilitySnapshotTime)) : 0f;
        return Math.Min(car.DurabilityAtSnapshot + repaired, max);
    }

    /// <summary>Cached until the car's durability is next set.</summary>
    /// <param name="atTime">Decides which sponsorships count; the zero date stands for now.</param>
    public double CalculatePassiveRepairRatePerMinute(VehicleInstanceData car, DateTime atTime = default)
    {
        if (IsFrozen)
            return 0.0;
        if (!rateByInstanceId.TryGetValue(car.InstanceID, out var rate))
            rateByInstanceId[car.InstanceID] = rate = EvaluateRate(car, atTime);
        return rate;
    }

    /// <summary>The value is kept between 0 and the car's maximum.</summary>
    public void SetDurability(VehicleInstanceData car, float newDurability)
    {
        var previous = car.DurabilityAtSnapshot;
        var isWorn = newDurability < car.MaxDurability;
        car.DurabilityAtSnapshot = isWorn ? Math.Max(0f, newDurability) : car.MaxDurability;
        car.DurabilitySnapshotTime = isWorn ? time.Now : default;
        rateByInstanceId.Remove(car.InstanceID);
        DurabilitySet?.Invoke(car, previous, car.DurabilityAtSnapshot);
    }

    /// <summary>Turns the repair accrued so far into a new snapshot.</summary>
    public void ApplyPassiveRepairToVehicle(VehicleInstanceData car) => SetDurability(car, GetCurrentDurabilityForVehicle(car));

    public void ApplyPassiveRepairToAllVehicles() => gameData.OwnedVehicles.ToList().ForEach(ApplyPassiveRepairToVehicle);

    public void RepairAllVehiclesToMax() => gameData.OwnedVehicles.ToList().ForEach(car => SetDurability(car, car.MaxDurability));

    public void ResetRepairRateCache() => rateByInstanceId.Clear();

    private double EvaluateRate(VehicleInstanceData car, DateTime atTime)
    {
        var context = new EvaluatorVariables { ["BaseRepairRate"] = car.Vehicle.Rarity!.BaseRepairRate };
        return configuration.VehiclePartsConfig.PassiveRepairRatePerMinute.GetValue<double>(variables.Apply(context, atTime));
    }

    /// <summary>The span is cut at every expiration, so that a sponsorship counts only while it was active.</summary>
    private float GetOfflineRepair(VehicleInstanceData car, DateTime end, DateTime[] expirations)
    {
        if (IsFrozen)
            return 0f;

        var start = car.DurabilitySnapshotTime;
        var repaired = 0.0;
        foreach (var cut in expirations.Append(end))
        {
            if (cut <= start || cut > end)
                continue;

            repaired += EvaluateRate(car, start) * (cut - start).TotalMinutes;
            start = cut;
        }

        return (float)repaired;
    }
}
