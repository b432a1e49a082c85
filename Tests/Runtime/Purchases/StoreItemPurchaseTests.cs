/*
 * Checks what a purchase with in-game currency reports, what it costs, what it hands over and how
 * often the game is saved. Add builds an item holding one hood and puts 100 cash in the wallet,
 * and Buy turns the callback that fires into a word the tests can compare. xUnit makes a new
 * instance of the class for each case, so every case starts with its own economy. The last test
 * leaves the store out and drives PurchaseResultDeferred directly.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.Saving;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Purchases;

public sealed class StoreItemPurchaseTests : IDisposable
{
    private readonly TestEconomy economy = new();

    public void Dispose() => economy.Dispose();

    [Theory]
    [InlineData("a price that can be paid", "60", "", "", "success", 40, 1)]
    [InlineData("too dear", "101", "", "", "failure", 100, 0)]
    [InlineData("without a price", null, "", "", "failure", 100, 0)]
    [InlineData("free", "0", "", "", "success", 100, 1)]
    [InlineData("not offered", "60", "0", "", "failure", 100, 0)]
    [InlineData("hidden", "60", "", "1", "failure", 100, 0)]
    public void Paying_in_the_game(string offer, string? price, string available, string hidden, string expected, int cash, int hoods)
    {
        var item = Add(price);
        (item.Available, item.Hidden) = (available, hidden);

        Assert.True(expected == Buy(item), offer);
        // The hoods column is compared twice, because one successful purchase gives one hood and
        // causes one save, while a refusal must cause neither. At a price of 60 the cash goes from
        // 100 to 40.
        Assert.Equal((cash, hoods, hoods), (Cash.Balance, economy.Game.Inventory["hood"], economy.Saves.Saves));
    }

    [Fact]
    public void Nothing_is_paid_while_a_part_of_the_goods_would_be_refused()
    {
        // With a maximum of 0, the 5 wrenches cannot be credited, so the purchase has to fail
        // before the 60 cash is taken, although the hood alone would fit.
        economy.Settings.CurrencyConfigurations[(int)CurrencyType.Wrenches].MaxBalance = "0";
        var item = Add("60");
        item.SetContents(new RewardData().AddInventory("hood", 1).AddCurrency(CurrencyType.Wrenches, 5));

        Assert.Equal(("failure", 100), (Buy(item), Cash.Balance));
    }

    [Fact]
    public void A_purchase_counts_when_the_game_cannot_be_saved()
    {
        economy.Saves.Result = AbstractSaveManager.SaveSyncResult.SavePersistenceException;

        Assert.Equal("success", Buy(Add("60")));
        Assert.Equal((40, 1), (Cash.Balance, economy.Game.Inventory["hood"]));
    }

    [Theory]
    [InlineData(DeferredPurchaseResultState.Success, "success")]
    [InlineData(DeferredPurchaseResultState.Failure, "failure")]
    [InlineData(DeferredPurchaseResultState.Cancel, "failure")]
    public void A_purchase_may_end_before_or_after_somebody_asks(DeferredPurchaseResultState end, string expected)
    {
        var heard = new List<string>();
        var (early, late) = (new PurchaseResultDeferred(), new PurchaseResultDeferred());

        // The early result ends before a handler is there, so it has to keep its outcome until
        // Ask. The late one must stay silent at Ask and report at Finish.
        early.Finish(end, null);
        Ask(early);
        Assert.Equal([expected], heard);
        Ask(late);
        Assert.Equal([expected], heard);
        late.Finish(end, null);
        Assert.Equal([expected, expected], heard);

        // The cancel handler is null, and a cancelled purchase then arrives at the failure
        // handler, which is why the Cancel row expects "failure".
        void Ask(IPurchaseResult result) => result.HandlePurchaseResult(() => heard.Add("success"), () => heard.Add("failure"), null);
    }

    private Currency Cash => economy.Game.Currency.GetCurrency(CurrencyType.Cash);

    private CurrencyCostStoreItem Add(string? price)
    {
        Cash.AwardInGame(100, "test");
        var item = DataAsset.Create<CurrencyCostStoreItem>("hood");
        item.SetContents(new RewardData().AddInventory("hood", 1));
        item.Price = price is null ? null : new StoreItemCurrencyPrice { PriceString = price };
        economy.Services.Inject(item);
        return item;
    }

    private string Buy(IStoreItem item)
    {
        // The text stays empty if no callback has run by the time HandlePurchaseResult returns, so
        // this helper suits only purchases that end at once.
        var heard = "";
        item.Purchase(economy.Store, "shop").HandlePurchaseResult(() => heard = "success", () => heard = "failure", () => heard = "cancel");
        return heard;
    }
}
