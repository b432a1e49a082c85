/*
 * Plays the shop page in a headless game and checks its daily roll, purchases, free crate,
 * sold-out states and section tabs. xUnit builds a new instance of the class for each test and
 * disposes it afterwards, so purchases and clock skips in one test do not reach the next. A
 * typical test picks an item from the page model, scrolls to its card, presses it and answers the
 * dialog. It then advances the test clock before it reads the page, the save data or the
 * analytics. Items are picked by type or property, since the offers are not fixed.
 */
using System.Runtime.CompilerServices;
using Lattix.Badges;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Shop;
using PDLX.Menu.Shop.Page;
using Tests.Play.Engagement;

namespace Tests.Play.Shopping;

/// <summary>The shop's page, played with whatever the catalogue offers.</summary>
public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// Given in both gold and cash, so that a test about buying does not run into the shortage
    /// dialog; the shortage test sets gold back to zero.
    /// </summary>
    private const int Fortune = 50_000;

    private readonly HeadlessGame game = HeadlessGame.StartLicensed(static game =>
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Gold), Fortune);
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Cash), Fortune);
    });

    /// <summary>
    /// Resolved at each access rather than kept in a field, so that a test that restarts the game
    /// asks the running game for its model.
    /// </summary>
    private ShopPageModel Shop => game.Resolve<ShopPageModel>();

    /// <summary>
    /// One string per entry, in order, so that two rolls compare by value. The purchase count is
    /// left out, because buying does not change what was rolled.
    /// </summary>
    private string[] Roll => [.. game.Data.Shop.Items.Select(static entry => $"{entry.HeaderID}{entry.OfferID} {entry.Metadata}")];

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_roll_outlives_a_restart_and_ends_at_midnight()
    {
        var (roll, midnight) = (Roll, Shop.NextRefreshTime);
        // Set directly in the save data, this count tells a roll that was kept from an equal one
        // that was rolled anew.
        game.Data.Shop.Items[^1].PurchasesToday = 1;
        game.Restart(TimeSpan.FromMinutes(5));
        game.SettleAtHome();
        Assert.Equal(roll, Roll);
        Assert.Equal(1, game.Data.Shop.Items[^1].PurchasesToday);

        // A whole day crosses a midnight at whatever hour the test began.
        game.Restart(TimeSpan.FromDays(1));
        game.SettleAtHome();
        // The save holds a local date, so it is converted to UTC before it is compared with the
        // refresh time announced earlier.
        Assert.Equal(midnight, game.Data.Shop.LastRefreshLocalDate.ToUniversalTime());
        Assert.Equal(0, game.Data.Shop.Items[^1].PurchasesToday);
    }

    [Fact]
    public void A_page_that_was_never_opened_leaves_the_memory_with_its_menu()
    {
        // A weak reference comes back, so this frame does not itself keep the page alive through
        // the collection.
        var page = DestroyPage();
        GC.Collect();

        Assert.False(page.IsAlive);

        // In a frame of its own, whose temporaries are gone when the memory is searched.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference DestroyPage()
        {
            // The page has not been opened and is still inactive, so a search of active objects
            // alone would miss it.
            var closed = game.Test.World.Scenes.Find<ShopPageView>(includeInactive: true)!;
            closed.SceneObject.Destroy();
            game.Test.AdvanceFrames(2);
            return new WeakReference(closed);
        }
    }

    [Theory]
    [InlineData(ShopDisplayKeys.SingleItem)]
    [InlineData(ShopDisplayKeys.CardItem)]
    [InlineData(ShopDisplayKeys.TripleItem)]
    [InlineData(ShopDisplayKeys.BundleItem)]
    [InlineData(ShopDisplayKeys.ValueItem)]
    public void Two_quick_clicks_ask_once_and_buy_once(string type)
    {
        // With a null Product the item is paid for in game currency, which the event below
        // records. First throws if the catalogue has no such item, so the case cannot pass
        // untested.
        var item = Shop.GetShopItems().First(item => item.Type == type && item is { IsAvailable: true, StoreItem.Product: null });
        var price = item.StoreItem!.GetPrice(game.Resolve<StoreItemContext>(), null).Single();
        var card = game.ScrollTo(item);
        card.Click();
        // No time passes between the clicks, so the second arrives before the game has advanced
        // past the first.
        card.Click();
        game.AnswerWith(card.Price.Cost.Text);
        game.Test.Advance(2);

        // A second dialog raised by the second click would still be open here.
        Assert.False(game.Player.Shows("Confirm Purchase"));
        Assert.Equal(price.Amount, (long)Assert.Single(game.ReadAnalytics().Events($"{price.ToString("I")}_Currency_Spent"))["amount"]!);
        // Summed over the whole roll, so a purchase booked on another entry would be noticed too.
        Assert.Equal(1, game.Data.Shop.Items.Sum(static entry => entry.PurchasesToday));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_free_crate_is_claimed_once_with_or_without_its_video(bool watches)
    {
        // The badge looks at the license when the save game loads, and this test has granted it only afterwards.
        game.Restart();
        game.SettleAtHome();
        var badge = game.Resolve<AppConfiguration>().BadgeLocations.ClaimableFreeItem;
        Assert.Equal(1, game.Resolve<IBadgeService>().GetCount(badge));
        var card = game.ScrollTo(FreeCrate());
        // The buy button and the card itself are two ways to the same claim, used here without a
        // pause between them.
        game.Player.Press(card.Price.BuyButton);
        card.Click();
        game.AnswerWith(watches ? "Yes" : "No");
        if (watches)
        {
            // The video has to run its course before Continue can be pressed.
            game.Test.Advance(7);
            game.Player.Press("Continue");
        }

        game.Test.Advance(2);
        Assert.Equal(watches.ToString(), Assert.Single(game.ReadAnalytics().Events("Free_Crate_Claimed"))["upgraded"]);
        Assert.False(FreeCrate().IsAvailable);
        Assert.False(game.Player.Shows("Upgrade?"));
        Assert.Equal(0, game.Resolve<IBadgeService>().GetCount(badge));

        // Looked up again at each call, so the check after the claim asks the model afresh.
        ShopItem FreeCrate() => Shop.GetShopItems().First(static item => item.Offer is ShopFreeCrateOffer);
    }

    [Fact]
    public void A_sold_out_offer_says_so_and_returns_at_midnight_while_the_page_is_open()
    {
        var item = game.FindOffer(static item => item.Type == ShopDisplayKeys.ValueItem);
        var card = game.ScrollTo(item);
        game.Player.Press(card.Price.BuyButton);
        game.AnswerWith(card.Price.Cost.Text);
        game.Test.Advance(3);
        game.Player.Press(game.FindCard(item));
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("Come back tomorrow for more."));
        game.AnswerWith("OK");

        var midnight = Shop.NextRefreshTime;
        // Stops three seconds before midnight. The next advance of one second leaves two, so the
        // offer is still sold out; four more end two seconds past midnight with the page still
        // open.
        game.Test.Skip(midnight - game.Test.Clock.GetUtcNow() - TimeSpan.FromSeconds(3));
        game.Test.Advance(1);
        Assert.True(game.FindCard(item).Price.SoldOutArea.IsActive);
        game.Test.Advance(4);

        Assert.True(game.FindCard(item).Price.AvailableArea.IsActive);
        Assert.Equal(midnight.AddDays(1), Shop.NextRefreshTime);
    }

    [Fact]
    public void A_claimed_crate_stays_claimed_when_the_game_is_killed_and_returns_after_its_hours()
    {
        var item = game.FindOffer(static item => item.Offer is ShopFreeCrateOffer);
        game.Player.Press(game.ScrollTo(item).Price.BuyButton);
        game.AnswerWith("No");
        // Waits just until the claim is recorded, so that the kill follows at once and no orderly
        // close can save it.
        game.Test.AdvanceUntil(() => game.ReadAnalytics().Events("Free_Crate_Claimed").Count > 0, "the claim");

        game.KillAndRelaunch();
        game.SettleAtHome();
        Assert.True(game.ScrollTo(item).Price.SoldOutArea.IsActive);

        game.Test.Skip(TimeSpan.FromHours(((ShopFreeCrateOffer)item.Offer!).RefreshHours));
        game.Test.Advance(1);
        Assert.True(game.FindCard(item).Price.AvailableArea.IsActive);
    }

    [Fact]
    public void Each_press_on_the_shop_tab_moves_on_by_one_section()
    {
        var titles = Shop.GetShopItems().Select(static item => item.Header?.Title).OfType<string>().ToArray();
        // For the titles A, B and C the expected order is B, C, A: the first press leaves the
        // first section and the last one wraps round to it.
        foreach (var title in titles.Skip(1).Append(titles[0]))
        {
            game.Player.Press("Shop");
            game.Test.Advance(1);
            // Selection is a fraction that approaches 1, hence the threshold; Single also fails if
            // two tabs count as selected.
            Assert.Equal(title, game.Test.World.Scenes.FindAll<ShopSectionTab>().Single(static tab => tab.Selection > 0.99f).Title.Text);
        }
    }

    [Fact]
    public void Goods_that_the_player_cannot_hold_are_refused_with_a_reason()
    {
        var dice = game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Dice);
        // At the maximum balance even one more would be too many.
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Dice), dice.MaxBalance);

        game.Player.Press(game.ScrollTo(game.FindOffer(static item => item.StoreItem?.ID == "DiceCup")).Price.BuyButton);
        game.Test.Advance(0.5);

        Assert.True(game.Player.Shows("You can't hold any more Dice."));
        Assert.False(game.Player.Shows("Confirm Purchase"));
    }

    [Fact]
    public void A_shortage_of_gold_offers_the_gold_section()
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Gold), 0);
        var item = Shop.GetShopItems()
            .First(static item => item is { IsAvailable: true, StoreItem: CurrencyCostStoreItem { Price.Currency: CurrencyType.Gold } });
        game.Player.Press(game.ScrollTo(item).Price.BuyButton);
        game.AnswerWith("Get More");
        game.Test.Advance(2);

        var gold = game.Test.World.Scenes.FindAll<ShopSectionTab>().Single(static tab => tab.Title.Text == "Gold");
        Assert.Equal(1f, gold.Selection, 0.01f);
    }
}
