using PDLX.Gameplay.Cars;

namespace PDLX.Menu.Garage.Model;

/// <summary>Holds the car that the player has selected.</summary>
public interface IGarageModel
{
    VehicleSelectionData VehicleSelection { get; }

    /// <summary>The owned parts that are fitted to it.</summary>
    IEnumerable<VehiclePartInstanceData> GetSelectedParts();
}
