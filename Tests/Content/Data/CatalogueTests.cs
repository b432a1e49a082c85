using PDLX.Content.Data;
using PDLX.GameData;

namespace Tests.Content.Data;

public class CatalogueTests
{
    [Fact]
    public void Every_car_has_a_part_for_each_of_its_places()
    {
        using var test = new TestWorld();
        var configuration = CatalogueLoader.Load();
        var parts = configuration.VehiclePartsConfig.DefaultParts;

        Assert.All(configuration.Inventory.GetItems<VehicleBody>(), car =>
            Assert.All(car.PartTypes, type => Assert.Contains(parts, part => part.PartType == type)));
    }
}
