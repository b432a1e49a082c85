using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace Tests.AppCode.Menu.Garage;

/// <summary>Finds what garage tests need in the catalogue, so that they do not depend on its names.</summary>
public static class GarageCatalogue
{
    /// <summary>The parts of a kind that a new player does not own.</summary>
    public static T[] Spare<T>(this AppConfiguration catalogue)
        where T : VehiclePart =>
        [.. catalogue.Inventory.GetItems<T>().Where(part => !catalogue.VehiclePartsConfig.DefaultParts.Contains(part))];

    public static VehiclePartInstanceData Own(this TestGame game, VehiclePart part)
    {
        game.Give(part);
        return game.Get<GameDataManager>().GetOwnedInstances(part)[0];
    }

    public static VehiclePartInstanceData FittedEngine(this TestGame game) =>
        game.Get<GarageController>().GetSelectedParts().First(static fitted => fitted.Part is EngineVehiclePart);

    public static double Stat(this TestGame game, string name) => game.Get<GarageController>().StatsContext![name];
}
