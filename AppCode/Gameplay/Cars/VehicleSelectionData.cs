using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Gameplay.Cars;

/// <summary>A car as it is raced: its body, its parts and what they add up to.</summary>
public sealed class VehicleSelectionData
{
    public VehicleLoadout? Loadout { get; set; }

    public float GameplayPowerStat { get; set; } = 400f;

    public float GameplayTorqueStat { get; set; } = 500f;

    public float GameplayHandlingStat { get; set; } = 1000f;

    public float GameplayEnduranceStat { get; set; } = 1000f;

    public VehicleBody? VehicleBody => Loadout?.VehicleBody;

    /// <summary>Null for a car without one.</summary>
    public EngineVehiclePart? Engine => Loadout?.OfType<EngineVehiclePart>().FirstOrDefault();
}
