/*
 * Checks how a shop section's stock is rolled and later restored from the save. The constructor
 * makes one section with the header "Parts" the catalogue's whole shop, and the tests then set its
 * slots and offers. Roll must run before Restore, which has to give the same stock back without
 * drawing again. Describe turns a stock into a line of IDs, so an expected value reads like the
 * shelf, header first.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Menu.Shop;

namespace Tests.AppCode.Menu.Shop;

public sealed class ShopStockTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly ShopConfiguration.ShopItemList section = new() { Header = DataAsset.Create<ShopSectionHeaderConfigItem>("Parts") };

    public ShopStockTests() => game.Catalogue.Shop.ShopItems = [section];

    /// <summary>
    /// Looked up at each use instead of being kept in a field, so a call after Restart asks the
    /// restarted game.
    /// </summary>
    private ShopStock Stock => game.Get<ShopStock>();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("an item fills one slot only", 3, "Wheel", "", "Wheel")]
    [InlineData("and so do two offers of it", 2, "Wheel Wheel", "", "Wheel")]
    [InlineData("currencies may fill several", 3, "$", "", "$ $ $")]
    [InlineData("final offers compete for the last slot", 3, "Wheel", "Crown", "Wheel Crown")]
    [InlineData("but do not make a section", 2, "", "Crown", "")]
    [InlineData("without a number of slots, each offer appears once", 0, "Wheel Wheel $", "Crown", "Wheel Wheel $")]
    public void A_section_fills_its_slots(string rule, int slots, string offers, string finalOffers, string expected)
    {
        section.NumberToChoose = slots;
        section.Offers = CreateOffers(offers);
        section.FinalSlotOffers = CreateOffers(finalOffers);

        // With nothing expected, Trim leaves "Parts", so the header must then stand alone.
        Assert.True($"Parts {expected}".Trim() == Describe(Stock.Roll(game.Now)), rule);
        Assert.True($"Parts {expected}".Trim() == Describe(Stock.Restore()), rule);
    }

    [Fact]
    public void An_offer_that_has_left_the_catalogue_is_hidden_until_it_returns()
    {
        section.NumberToChoose = 0;
        section.Offers = CreateOffers("Wheel Crown");
        Stock.Roll(game.Now);

        var wheel = section.Offers[0];
        // Gone from the catalogue but still in the rolled stock: Restore has to skip the entry
        // without forgetting it.
        section.Offers.Remove(wheel);
        game.Restart();
        Assert.Equal("Parts Crown", Describe(Stock.Restore()));

        // Add puts the wheel behind the crown, yet "Wheel Crown" is expected, so the order comes
        // from the roll and not from the catalogue.
        section.Offers.Add(wheel);
        Assert.Equal("Parts Wheel Crown", Describe(Stock.Restore()));
    }

    /// <param name="contents">What each offer sells: an item, or "$" for money.</param>
    private static List<ShopOffer> CreateOffers(string contents) =>
        [
            .. contents
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(
                    static (content, index) =>
                    {
                        // The index keeps offer IDs apart while the store item keeps the bare
                        // name: "Wheel Wheel" gives Wheel0 and Wheel1, both selling Wheel.
                        var offer = DataAsset.Create<ShopLiteralOffer>($"{content}{index}");
                        offer.SelectionWeight = "1";
                        offer.StoreItem = DataAsset.Create<CurrencyCostStoreItem>(content);
                        offer.StoreItem.SetContents(
                            content == "$" ? [new RewardEntryCurrency(CurrencyType.Cash, 10)] : [new RewardEntryInventory(content, 1)]
                        );
                        return offer;
                    }
                ),
        ];

    private static string Describe(IEnumerable<ShopItem> items) =>
        string.Join(' ', items.Select(static item => item.Header?.ID ?? item.StoreItem!.ID));
}
