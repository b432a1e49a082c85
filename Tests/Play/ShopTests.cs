/*
 * Plays the shop page of a licensed headless game with known balances of gold and cash. Most tests
 * pick an offer from the page model, scroll to its card, press it as a player would and answer the
 * dialog that follows. They then compare balances, purchase counts, badges or the chosen tab.
 * Offers are picked by their properties, so the tests do not depend on a certain item being on
 * sale.
 */
using Lattix.Badges;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Shop;
using PDLX.Menu.Shop.Page;

namespace Tests.Play;

/// <summary>The shop's page, played with whatever the catalogue offers.</summary>
public sealed class ShopTests : IDisposable
{
    private const int Fortune = 50_000;

    /// <summary>
    /// Both currencies start at the same known sum, so the balance after a purchase can be compared
    /// with Fortune less the price.
    /// </summary>
    private readonly HeadlessGame game = HeadlessGame.StartLicensed(static game =>
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Gold), Fortune);
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Cash), Fortune);
    });

    private ShopPageModel Shop => game.Resolve<ShopPageModel>();

    /// <summary>
    /// Copies the entries into strings, so a roll taken before a restart can be compared with the
    /// one after it. PurchasesToday is left out and checked separately.
    /// </summary>
    private string[] Roll => [.. game.Data.Shop.Items.Select(static entry => $"{entry.HeaderID}{entry.OfferID} {entry.Metadata}")];

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_roll_outlives_a_restart_and_ends_at_midnight()
    {
        // Both are read before the restarts, because the properties return whatever the game holds
        // at the time.
        var (roll, midnight) = (Roll, Shop.NextRefreshTime);
        game.Data.Shop.Items[^1].PurchasesToday = 1;
        game.Restart(TimeSpan.FromMinutes(5));
        game.SettleAtHome();
        Assert.Equal(roll, Roll);
        Assert.Equal(1, game.Data.Shop.Items[^1].PurchasesToday);

        game.Restart(TimeSpan.FromDays(1));
        game.SettleAtHome();
        // The refresh date must be the midnight announced earlier, not the moment of the restart a
        // day later, and the count of 1 must be back at 0.
        Assert.Equal(midnight, game.Data.Shop.LastRefreshLocalDate.ToUniversalTime());
        Assert.Equal(0, game.Data.Shop.Items[^1].PurchasesToday);
    }

    [Theory]
    [InlineData(ShopDisplayKeys.SingleItem)]
    [InlineData(ShopDisplayKeys.CardItem)]
    public void Two_quick_clicks_ask_once_and_buy_once(string type)
    {
        // Offers with a Product are left out, since this test pays from the balances set above.
        var item = Shop.GetShopItems().First(item => item.Type == type && item is { IsAvailable: true, StoreItem.Product: null });
        var price = item.StoreItem!.GetPrice(game.Resolve<StoreItemContext>(), null).Single();
        var card = ScrollTo(item);
        // No frame passes between the clicks. A second dialog would make the Single call in
        // FindDialogButton throw.
        card.Click();
        card.Click();
        game.Player.WaitUntil(() => game.Player.Shows("Confirm Purchase"), "the question");
        game.Test.Advance(1);
        game.Player.Press(FindDialogButton(card.BuyButton.Title!.Text));
        game.Test.Advance(5);

        Assert.False(game.Player.Shows("Confirm Purchase"));
        // Balance is read after the purchase, so it must be the new one: a price of 100 would
        // leave 50,000 - 100 = 49,900.
        Assert.Equal(Fortune - price.Amount, price.Balance);
        Assert.Equal(1, game.Data.Shop.Items.Sum(static entry => entry.PurchasesToday));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_free_crate_is_claimed_once_with_or_without_its_video(bool watches)
    {
        var badge = game.Resolve<AppConfiguration>().BadgeLocations.ClaimableFreeItem;
        Assert.Equal(1, game.Resolve<IBadgeService>().GetCount(badge));
        var card = ScrollTo(FreeCrate());
        // The button and the card around it both lead to the question, so using both in a row must
        // still ask and claim once.
        game.Player.Press(card.BuyButton);
        card.Click();
        game.Player.WaitUntil(() => game.Player.Shows("Upgrade?"), "the question");
        game.Test.Advance(1);
        game.Player.Press(FindDialogButton(watches ? "Yes" : "No"));
        if (watches)
        {
            // The video needs time to play before its Continue button can be pressed.
            game.Test.Advance(7);
            game.Player.Press("Continue");
        }

        game.Test.Advance(2);
        Assert.False(FreeCrate().IsAvailable);
        Assert.False(game.Player.Shows("Upgrade?"));
        Assert.Equal(0, game.Resolve<IBadgeService>().GetCount(badge));

        // Fetches the item anew on each call, so the check after the claim does not rely on the
        // one found before it.
        ShopItem FreeCrate() => Shop.GetShopItems().First(static item => item.Offer is ShopFreeCrateOffer);
    }

    [Fact]
    public void A_shortage_of_gold_offers_the_gold_section()
    {
        // With no gold at all, the first available gold offer is out of reach whatever the
        // catalogue asks.
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Gold), 0);
        var item = Shop.GetShopItems()
            .First(static item => item is { IsAvailable: true, StoreItem: CurrencyCostStoreItem { Price.Currency: CurrencyType.Gold } });
        game.Player.Press(ScrollTo(item).BuyButton);
        game.Player.WaitUntil(() => game.Player.Shows("Can't Afford"), "the offer");
        game.Test.Advance(1);
        game.Player.Press(FindDialogButton("Get More"));
        game.Test.Advance(2);

        var gold = game.Test.World.Scenes.FindAll<ShopSectionTab>().Single(static tab => tab.HeaderId == ShopPageModel.GoldHeader);
        Assert.Equal(1f, gold.ChosenFace.Alpha, 0.01f);
    }

    /// <summary>
    /// Requires exactly one open dialog. The title need only contain the text, and buttons without
    /// a title are skipped.
    /// </summary>
    private GameButton FindDialogButton(string title) =>
        game
            .Test.World.Scenes.FindAll<PDLXDialog>()
            .Single()
            .SceneObject.GetComponentsInChildren<GameButton>()
            .First(button => button.Title?.Text.Contains(title) == true);

    /// <summary>
    /// Opens the shop and brings the item's card into view. The card is found by its scene object's
    /// name, which equals the store item's ID, so the item must have a StoreItem. The waits let the
    /// page open and the scrolling end before the caller clicks.
    /// </summary>
    private ShopOfferView ScrollTo(ShopItem item)
    {
        game.Player.Press("Shop");
        game.Test.Advance(2);
        var card = game.Test.World.Scenes.FindAll<ShopOfferView>().First(view => view.SceneObject.Name == item.StoreItem!.ID);
        card.SceneObject.GetComponentInParent<ShopScroller>()!.ScrollToTarget(card.SceneObject.Rect, speed: 10f);
        game.Test.Advance(0.5);
        return card;
    }
}
