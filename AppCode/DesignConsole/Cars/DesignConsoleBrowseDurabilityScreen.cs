/*
 * Builds a debug view that reads and sets the durability of each owned car. The sliders and the
 * break button write through DurabilityController and then have GarageController update its
 * displayed stats; the marks for breaking after a race are kept in ChoppingBlock. The list of cars
 * is fixed by Build, so OnShow rebuilds it, while the values on each row are read through
 * callbacks.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using PDLX.Menu.Garage.Model;

namespace PDLX.DesignConsole.Cars;

/// <summary>Repairs and breaks cars, now or at the end of every race.</summary>
public sealed class DesignConsoleBrowseDurabilityScreen() : SaveGameCheatScreen("Durability")
{
    [InjectedProperty]
    private DurabilityController Durability { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private ChoppingBlock ChoppingBlock { get; set; } = null!;

    public override void OnShow() => Rebuild();

    protected override void Build()
    {
        AddText("<b>All Vehicles</b>");
        AddAction("Repair All Vehicles", Garage.RepairAllParts);
        AddAction("Break All Vehicles", BreakAllVehicles);
        AddToggle("Freeze Passive Repair", Constants.FreezePassiveRepair, FreezePassiveRepair);
        AddSpace();
        foreach (var car in Data.OwnedVehicles)
            AddCar(car);
    }

    private void AddCar(VehicleInstanceData car)
    {
        AddText(car.Vehicle.Name, () => $"{Durability.GetCurrentPartialDurabilityForVehicle(car):F2}");
        // The slider works in shares of the car's maximum: 20 of 80 gives 0.25, shown as 25.0%. A
        // maximum of zero yields 0 instead of a division by zero.
        AddControl(
            new DesignConsoleSliderControl(
                "",
                0f,
                1f,
                () => car.MaxDurability > 0 ? Durability.GetCurrentPartialDurabilityForVehicle(car) / car.MaxDurability : 0f,
                share => SetVehicleDurabilityPercent(car, share),
                static share => $"{share * 100f:N1}%"
            )
        );
        AddToggle("Set to 0 after next race", () => ChoppingBlock.Contains(car), isMarked => ChoppingBlock.Mark(car, isMarked));
        AddSpace();
    }

    /// <summary>
    /// Turns the slider's share back into points: 0.5 of a maximum of 80 sets 40. The garage stats
    /// are updated afterwards so that they take in the new value.
    /// </summary>
    private void SetVehicleDurabilityPercent(VehicleInstanceData car, float share)
    {
        Durability.SetDurability(car, car.MaxDurability * share);
        Garage.UpdateStatsForDisplay();
    }

    private void BreakAllVehicles()
    {
        // Loops over a copy, so a change to the list of owned cars during the loop cannot break
        // the enumeration. The stats are updated once at the end, not per car.
        foreach (var car in Data.OwnedVehicles.ToArray())
            Durability.SetDurability(car, 0f);
        Garage.UpdateStatsForDisplay();
    }

    private void FreezePassiveRepair(bool isFrozen)
    {
        // The flag has to be written before the cache is reset, so that a rate worked out
        // afterwards reads the new value.
        Constants.FreezePassiveRepair = isFrozen;
        Durability.ResetPassiveRepairRateCache();
    }
}
