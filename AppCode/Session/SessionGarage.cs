using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;

namespace PDLX.Session;

/// <summary>Holds one car as it left the works.</summary>
public sealed class SessionGarage : IGarageModel
{
    private readonly AppConfiguration configuration;

    /// <summary>Begins with the first car for the street.</summary>
    public SessionGarage(AppConfiguration configuration)
    {
        this.configuration = configuration;
        Select(Array.Find(configuration.Inventory.GetItems<VehicleBody>(), static body => body.VehicleConfiguration?.PerformanceGroup == PerformanceGroup.Street)
            ?? throw new InvalidOperationException("The catalogue has no car for the street."));
    }

    public VehicleSelectionData VehicleSelection { get; } = new();

    public IEnumerable<VehiclePartInstanceData> GetSelectedParts() =>
        VehicleSelection.Loadout!.Select(static part => new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: true));

    /// <summary>Takes the first part of the catalogue for each of the car's places.</summary>
    public void Select(VehicleBody body)
    {
        var parts = configuration.Inventory.GetItems<VehiclePart>();
        var loadout = VehicleSelection.Loadout = new VehicleLoadout(body);
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
            loadout[type] = Array.Find(parts, part => part.PartType == type);
    }
}
