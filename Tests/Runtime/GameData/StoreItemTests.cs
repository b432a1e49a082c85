/*
 * Checks how a store item's price formula becomes the price shown, and how an inventory item or an
 * expirable finds the store items that contain it. Tests build their items with Add, which inserts
 * them into the store catalogue of a TestEconomy. xUnit creates the class anew for each case, so
 * items never leak from one case into the next.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.Saving;
using Tests.Runtime.Saving;

namespace Tests.Runtime.GameData;

public sealed class StoreItemTests : IDisposable
{
    private readonly TestEconomy economy = new();

    private IInventoryItem Hood => economy.Catalogue.Inventory.Get("hood")!;

    public void Dispose() => economy.Dispose();

    [Theory]
    [InlineData("250", "250")]
    [InlineData("99.9", "99")]
    [InlineData("100 + Currency.Cash", "107")]
    [InlineData("$item->Quantity * 5", "5")]
    [InlineData("", "2,147,483,647")]
    [InlineData("-1", "2,147,483,647")]
    [InlineData("no price (", "2,147,483,647")]
    public void Prices(string formula, string shown)
    {
        CurrencyManager.Initialize();
        // The 7 Cash awarded here is what makes "100 + Currency.Cash" come to 107.
        economy.Game.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(7, "race");
        var item = Add("item", "hood", formula);

        // Fractions are cut, not rounded (99.9 shows 99), while an empty, negative or unparsable
        // formula ends at int.MaxValue instead of a low price or an exception.
        Assert.Equal(shown, Assert.Single(item.GetDisplayPrice(economy.Store)));
        // Prices are kept per second argument: asking twice for "shop" gives the same object, and
        // "menu" gets its own.
        Assert.Same(item.GetPrice(economy.Store, "shop")[0], item.GetPrice(economy.Store, "shop")[0]);
        Assert.NotSame(item.GetPrice(economy.Store, "shop")[0], item.GetPrice(economy.Store, "menu")[0]);
    }

    [Fact]
    public void An_item_knows_where_it_is_for_sale()
    {
        var later = Add("later", "hood", "1");
        later.Available = """@Inventory("wheel") > 1""";
        Add("secret", "hood", "1").Hidden = "1";
        Add("other", "wheel", "1");
        InventoryManager.Initialize();

        Assert.Equal(["later", "secret"], Hood.GetPreferredStoreItems(economy.Catalogue.Store));
        // Nothing is on sale yet: "later" needs more than one wheel and "secret" is hidden,
        // although both are listed as preferred.
        Assert.Null(Hood.GetStoreItem(economy.Catalogue, economy.Store));
        Assert.Same(later, Hood.GetStoreItemIncludingUnavailable(economy.Catalogue, economy.Store));
        economy.Game.Inventory.AwardInGame("wheel", 2);
        Assert.Same(later, Hood.GetStoreItem(economy.Catalogue, economy.Store));
        Assert.False(Hood.OwnAny(economy.Game));
    }

    [Fact]
    public void Time_with_an_item_is_sold_by_what_contains_it()
    {
        var sponsor = economy.Catalogue.Expirables.Get("sponsor")!;
        var hidden = Add("hidden", "hood", "1");
        hidden.SetContents(new RewardData().AddExpirable("sponsor"));
        hidden.Hidden = "1";
        var shown = Add("shown", "hood", "1");
        // Replaces the hood that Add put in, so "shown" offers the same sponsor time as the hidden
        // item.
        shown.SetContents(hidden.GetRewardData(economy.Store));

        Assert.Same(shown, sponsor.GetStoreItem(economy.Catalogue.Store));
        Assert.Equal(["hidden", "shown"], sponsor.PreferredStoreItems!);
    }

    private CurrencyCostStoreItem Add(string id, string content, string price)
    {
        var item = DataAsset.Create<CurrencyCostStoreItem>(id);
        item.SetContents(new RewardData().AddInventory(content, 1));
        item.Price = new StoreItemCurrencyPrice { PriceString = price };
        economy.Catalogue.Store.Insert(item, null);
        return item;
    }
}
