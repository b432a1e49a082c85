using Lattix.GameData;
using Lattix.Saving;
using PDLX.Content;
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

    [Fact]
    public void A_new_game_begins_with_every_currency_and_with_items_that_exist()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);
        var (start, catalogue) = (StaticConfiguration.Instance!, CatalogueLoader.Load());

        Assert.Equal(Enum.GetValues<CurrencyType>(), start.CurrencyConfigurations.Select(static currency => currency.CurrencyType));
        Assert.All(start.GetDefaultItems(), item => Assert.True(catalogue.DoesInventoryItemExist(item.Key), item.Key));
        Assert.Equal(["1,500 Cash", "1 Wrench", "0 Dice"],
            [CurrencyType.Cash.ToString(1500, shortStr: false), CurrencyType.Wrenches.ToString(1, shortStr: false), CurrencyType.Dice.ToString(0, shortStr: false)]);
    }
}
