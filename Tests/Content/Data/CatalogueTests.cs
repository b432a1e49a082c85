using Lattix.GameData;
using Lattix.Saving;
using PDLX.Content;
using PDLX.Content.Data;

namespace Tests.Content.Data;

public class CatalogueTests
{
    [Fact]
    public void Nothing_is_wrong_with_the_catalogue()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);

        var mistakes = CatalogueCheck.FindMistakes(test.World);

        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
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
