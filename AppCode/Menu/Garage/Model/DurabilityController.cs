/*
 * Stands between the passive repair model, from which it reads durability that grows with time,
 * and the code that wears down or repairs cars. Changes go through the model, whose DurabilitySet
 * event comes back here and becomes DurabilityChanged when a whole point is crossed. As passive
 * repair raises values without a set, one scheduled action waits for the next whole point among
 * the owned cars, announces it and schedules the following one. BecomeCurrentGame starts this
 * cycle and ResignCurrentGame cancels the pending action.
 */
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Reads and changes the durability of cars, and reports each whole point that a car gains or loses.</summary>
public sealed class DurabilityController
{
    private const float FullTolerance = 0.000001f;

    /// <summary>An action scheduled for a moment that has already passed would never run.</summary>
    private static readonly TimeSpan ShortestDelay = TimeSpan.FromMilliseconds(50);

    private readonly PassiveRepairModel model;
    private readonly AppConfiguration configuration;
    private readonly SaveData.GameData gameData;
    private readonly ScheduledAction.Builder scheduler;
    private readonly LicenseManager license;
    private readonly PDLXSaveManager saveManager;
    private ScheduledAction? nextPoint;

    public DurabilityController(
        PassiveRepairModel model,
        AppConfiguration configuration,
        SaveData.GameData gameData,
        ScheduledAction.Builder scheduler,
        PDLXSaveManager saveManager,
        LicenseManager license
    )
    {
        this.model = model;
        this.configuration = configuration;
        this.gameData = gameData;
        this.scheduler = scheduler;
        this.saveManager = saveManager;
        this.license = license;
        model.DurabilitySet += OnDurabilitySet;
    }

    public event Action? DurabilityChanged;

    public void BecomeCurrentGame()
    {
        saveManager.GameWillSaveForPause += OnGameWillSaveForPause;
        ScheduleNextPoint();
    }

    public void ResignCurrentGame()
    {
        saveManager.GameWillSaveForPause -= OnGameWillSaveForPause;
        nextPoint?.Cancel();
    }

    public float GetCurrentPartialDurabilityForVehicle(VehicleInstanceData car) => model.GetCurrentDurabilityForVehicle(car);

    /// <summary>In whole points, rounded down.</summary>
    public int GetCurrentDurabilityForVehicle(VehicleInstanceData car) => (int)MathF.Floor(GetCurrentPartialDurabilityForVehicle(car));

    public VehicleInstanceSnapshot GetCurrentSnapshotForVehicle(VehicleInstanceData car) => new(car, GetCurrentDurabilityForVehicle(car));

    /// <summary>
    /// Compares the fractional value, so a car at 99.5 of 100 counts as worn.
    /// </summary>
    public bool IsWorn(VehicleInstanceData car) => GetCurrentPartialDurabilityForVehicle(car) < car.MaxDurability - FullTolerance;

    public void SetDurability(VehicleInstanceData car, float value) => model.SetDurability(car, value);

    /// <summary>
    /// Adds to the fractional value, so progress towards the next point is kept: 41.25 changed by
    /// -3 asks for 38.25.
    /// </summary>
    public void ChangeDurability(VehicleInstanceData car, float delta) =>
        SetDurability(car, GetCurrentPartialDurabilityForVehicle(car) + delta);

    /// <summary>Applies the wear of one race.</summary>
    /// <param name="variables">The car's stats and how the race was driven.</param>
    public void DegradeDurability(VehicleInstanceData? car, EvaluatorVariables? variables)
    {
        if (car is null)
            return;

        var current = GetCurrentPartialDurabilityForVehicle(car);
        // The configured function returns the new durability, not the loss. It sees the fractional
        // value but is read as an int, so a car leaves a race with whole points.
        var context = new EvaluatorVariables(variables)
        {
            ["durability"] = current,
            ["maxDurability"] = car.MaxDurability,
            ["hasLicense"] = license.IsLicenseComplete ? 1.0 : 0.0,
        };
        var worn = configuration.VehiclePartsConfig.DegradeDurabilityFunction.GetValue<int>(context);
        Log.D($"Degrading durability for {car.Vehicle.Name} from {current} to {worn}");
        SetDurability(car, worn);
    }

    public void RepairAllVehiclesToMax() => model.RepairAllVehiclesToMax();

    public void ResetPassiveRepairRateCache() => model.ResetRepairRateCache();

    private void OnGameWillSaveForPause(object? sender, EventArgs e) => model.ApplyPassiveRepairToAllVehicles();

    private void OnDurabilitySet(VehicleInstanceData car, float previous, float current)
    {
        // From 41.2 to 41.9 stays silent, from 41.9 to 42 is announced. The schedule is renewed
        // either way, because the time to the next point has moved.
        if (MathF.Floor(previous) != MathF.Floor(current))
            DurabilityChanged?.Invoke();
        ScheduleNextPoint();
    }

    private void OnNextPointReached()
    {
        // Nothing is set here: the value has grown with time, so listeners only need to read it
        // again.
        DurabilityChanged?.Invoke();
        ScheduleNextPoint();
    }

    private void ScheduleNextPoint()
    {
        nextPoint?.Cancel();
        // Min skips the cars that give null, and is null itself when no car is owned or being
        // repaired; then nothing is scheduled.
        nextPoint = gameData.OwnedVehicles.Min(GetTimeToNextPoint) is { } delay
            ? scheduler.Build(OnNextPointReached, delay > ShortestDelay ? delay : ShortestDelay)
            : null;
    }

    /// <summary>Null for a car that is not being repaired.</summary>
    private TimeSpan? GetTimeToNextPoint(VehicleInstanceData car)
    {
        if (!IsWorn(car) || model.CalculatePassiveRepairRatePerMinute(car) is not (var rate and > 0.0))
            return null;

        // From 41.25 at 0.5 a minute, the next point is 42, and 0.75 / 0.5 gives 1.5 minutes. A
        // car exactly at 42 aims for 43; the cap keeps the target from passing the maximum.
        var current = GetCurrentPartialDurabilityForVehicle(car);
        return TimeSpan.FromMinutes((Math.Min(Math.Floor(current) + 1.0, car.MaxDurability) - current) / rate);
    }
}
