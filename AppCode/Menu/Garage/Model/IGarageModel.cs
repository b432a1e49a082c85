using PDLX.Gameplay.Cars;

namespace PDLX.Menu.Garage.Model;

/// <summary>Holds the player's cars, and knows which of them he has selected.</summary>
public interface IGarageModel
{
    IReadOnlyCollection<VehicleInstanceData> OwnedVehicles { get; }

    /// <summary>The selected car as it is raced.</summary>
    VehicleSelectionData VehicleSelection { get; }

    /// <summary>The selected car as it is kept.</summary>
    VehicleInstanceData GetSelectedVehicleData();

    /// <summary>The owned parts that are fitted to it.</summary>
    IEnumerable<VehiclePartInstanceData> GetSelectedParts();
}
