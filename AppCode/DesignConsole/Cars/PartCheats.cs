/*
 * Changes part ownership and levels without payment, then brings the garage up to date. The public
 * methods that change something end in RefreshGarage, which updates the stats before the views are
 * told to redraw.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartList;
using PDLX.Menu.Garage.Stage;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Cars;

/// <summary>Gives, takes and levels parts free of charge, and keeps the garage in step.</summary>
public sealed class PartCheats(GameDataManager owned, InventoryManager inventory, GarageController garage)
{
    /// <summary>
    /// Each cost entry pays for one step up from level 1, so four entries give a maximum of 5. A
    /// part without a rarity stays at 1.
    /// </summary>
    public static int GetMaxLevel(VehiclePart part) => (part.Rarity?.PartsUpgradeCost.Length ?? 0) + 1;

    /// <summary>Raises no inventory event.</summary>
    public void Add(VehiclePart part)
    {
        inventory.Inventory.SetOwned(part.ID, true);
        RefreshGarage();
    }

    public void Remove(VehiclePart part)
    {
        // Spends the full count held. The lost car is replaced before the refresh, so the views do
        // not redraw around a body that is no longer owned.
        inventory.Spend(part.ID, inventory[part.ID]);
        garage.ReplaceLostCar();
        RefreshGarage();
    }

    /// <summary>A car's durability moves with its maximum.</summary>
    public void ChangeLevel(VehiclePartInstanceData instance, int levels)
    {
        instance.Level += levels;
        // Only a body with an owned car has durability to move. With 10 points per level, two
        // levels up add 20, and one level down from 5 stops at 0 instead of -5.
        if (instance.Part is VehicleBody body && garage.GetOwnedVehicleData(body) is { } car)
            car.DurabilityAtSnapshot = Math.Max(0f, car.DurabilityAtSnapshot + (levels * body.PerLevelMaxDurabilityEarly));
        RefreshGarage();
    }

    public void MaxOutOwnedParts()
    {
        foreach (var instance in owned.GetAllOwnedParts())
            instance.Level = GetMaxLevel(instance.Part);
        RefreshGarage();
    }

    /// <summary>
    /// Inactive objects are searched too, and views that do not exist in the loaded scenes are
    /// skipped.
    /// </summary>
    private void RefreshGarage()
    {
        garage.UpdateStatsForDisplay();
        var scenes = World.Current.Scenes;
        scenes.Find<GarageScene>(includeInactive: true)?.ForceRefresh();
        scenes.Find<GarageVehicleSwapper>(includeInactive: true)?.ForceRefresh();
        scenes.Find<PartListPanel>(includeInactive: true)?.ForceRefresh();
    }
}
