/*
 * Checks that real-money purchases deliver their goods exactly once, whatever happens to the
 * payment, the connection or the save game. TestShop holds the pretended store, the economy and
 * the collected results. Tests either buy through it or call Pay before Open to leave a payment
 * that nobody has claimed yet. A payment stays in Unconfirmed until the game tells the store that
 * the goods are saved, so the tests compare cash, transactions and that list. LostIAPConsumer is
 * the second way, besides a purchase, to claim such payments.
 */
using Lattix.GameData;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Startup;
using Lattix.Util.Net.Services;

namespace Tests.Runtime.Purchases;

public sealed class ProductPurchaseTests : IDisposable
{
    private readonly TestShop shop = new();

    public void Dispose() => shop.Dispose();

    [Fact]
    public void The_player_pays_and_receives()
    {
        shop.Open();
        Assert.Equal(("Jar of Gold", "$4.99"), (shop.Product.Name, Assert.Single(shop.Item.GetDisplayPrice(shop.Economy.Store))));

        shop.Buy("Buy");
        shop.Buy("Buy");
        Assert.Equal(["success", "success"], shop.Results);
        Assert.Equal(900, shop.Cash);
        // Index 1 is the second purchase; both are booked separately although the product is the
        // same.
        var bought = shop.Economy.Game.Transactions.AllTransactions[1];
        Assert.Equal(("shop:gold.jar", "USD", 4.99, true), (bought.Source, bought.CurrencyCode, bought.CurrencyPrice, bought.Verified));
        // The buyer has the result before the store is told, so the confirmation needs further
        // time.
        shop.Economy.World.AdvanceUntil(() => shop.Unconfirmed.Count == 0, "the store to hear of it");
        Assert.Contains("bought gold.jar", shop.Economy.Analytics.Lines);
    }

    [Fact]
    public void A_late_payment_is_delivered_to_the_purchase_that_waits_for_it()
    {
        shop.Open();
        shop.Store.Delivery = StoreDelivery.Late;
        var start = World.Time.GetUtcNow();

        shop.Buy("Buy");

        // The purchase did not give up while the store was delaying: its success came after the
        // full delay.
        Assert.True(World.Time.GetUtcNow() - start >= shop.Store.DeliveryDelay);
        Assert.Equal(("success", 450), (Assert.Single(shop.Results), shop.Cash));
    }

    [Fact]
    public void A_deferred_payment_arrives_unasked_and_is_delivered_once()
    {
        shop.Economy.World.ExpectError("already in progress");
        shop.Open();
        shop.Store.Delivery = StoreDelivery.Deferred;
        shop.Buy("Buy");
        // Buy has returned although the money is still pending, so nothing may have been given
        // yet.
        Assert.Equal(0, shop.Cash);

        // The payment arrives with no purchase waiting, and the product keeps its transaction ID
        // as unconsumed.
        shop.Economy.World.AdvanceUntil(() => shop.Product.UnconsumedTransactionID is not null, "the payment");
        shop.Economy.World.Advance(shop.Store.DeliveryDelay.TotalSeconds + 1);
        // Restoring claims the payment that is already there. The cash ends at 450 and not 900, so
        // it was delivered once.
        shop.Item.Purchase(shop.Economy.Store, "shop", restoring: true);

        shop.Economy.World.AdvanceUntil(() => shop.Unconfirmed.Count == 0, "the store to hear of it");
        Assert.Equal(450, shop.Cash);
    }

    [Fact]
    public void Nothing_is_given_for_nothing()
    {
        shop.Economy.World.ExpectError("payment was declined");
        shop.Open();

        TestEnvironment.TestLevel = TestLevelType.Simple;
        shop.Buy("Cancel");
        shop.Buy("Decline");
        // With synchronisation failing, even a willing buyer gets a failure. No unconfirmed
        // payment is left either, so no money was taken.
        shop.Economy.Saves.Result = AbstractSaveManager.SaveSyncResult.SyncFailed;
        shop.Buy("Buy");

        Assert.Equal(["cancel", "failure", "failure"], shop.Results);
        Assert.Equal(0, shop.Cash);
        Assert.Empty(shop.Unconfirmed);
    }

    [Fact]
    public void A_second_press_on_the_button_buys_nothing()
    {
        shop.Open();
        shop.Item.Purchase(shop.Economy.Store, "shop").HandlePurchaseResult(() => shop.Results.Add("first"), null, null);
        // The second request is cancelled immediately, before the store's question is answered.
        // That is why its result is listed ahead of the first.
        shop.Item.Purchase(shop.Economy.Store, "shop").HandlePurchaseResult(null, null, () => shop.Results.Add("second cancelled"));

        shop.Economy.World.AdvanceUntil(() => shop.Economy.World.World.Gui.Press("Buy"), "the store");
        shop.Economy.World.AdvanceUntil(() => shop.Results.Count == 2, "the results");

        Assert.Equal(["second cancelled", "first"], shop.Results);
        Assert.Equal(450, shop.Cash);
    }

    [Fact]
    public void What_the_service_grants_itself_comes_with_the_next_synchronisation()
    {
        // The product contains cash, a hood and two wheels, but the configuration below says that
        // the service grants the cash and the hood itself.
        shop.Item.SetContents(new RewardData().AddCurrency(CurrencyType.Cash, 450).AddInventory("hood", 1).AddInventory("wheel", 2));
        shop.Open();
        shop.Product.ApplyProductConfiguration(
            new ProductConfiguration
            {
                inventoryRewards = new() { ["Cash"] = 450, ["hood"] = 1 },
            }
        );
        var (game, other) = (shop.Economy.Game, shop.Economy.Load());

        shop.Buy("Buy");
        // Right after the purchase just the wheels are there. Adding the rest locally as well
        // would give it twice once the service's grant arrives.
        Assert.Equal((0, 0, 2), (shop.Cash, game.Inventory["hood"], game.Inventory["wheel"]));
        // Replays the changes that the save manager was told to expect, which bring the cash and
        // the hood into the running game.
        shop.Economy.Saves.ExpectedChanges.ForEach(change => change(game, true));
        Assert.Equal((450, 1), (shop.Cash, game.Inventory["hood"]));
        // The same changes also apply to another save game, so they do not depend on the one that
        // was active during the purchase.
        shop.Economy.Saves.ExpectedChanges.ForEach(change => change(other, false));
        Assert.Equal((450, 1), (other.Inventory["Cash"], other.Inventory["hood"]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_for_is_given_in_full_to_a_player_who_can_hold_no_more(bool isGrantedByTheService)
    {
        shop.Economy.Cash.MaxBalance = "100";
        // Paying before the shop opens leaves a payment for the restoring purchase to find.
        shop.Pay();
        shop.Open();
        if (isGrantedByTheService)
            shop.Product.ApplyProductConfiguration(new ProductConfiguration { inventoryRewards = new() { ["Cash"] = 450 } });
        // Fills the balance up to its maximum of 100, so an ordinary award would have no room.
        shop.Economy.Game.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(100, "race");

        shop.Item.Purchase(shop.Economy.Store, "shop", restoring: true);

        shop.Economy.World.AdvanceUntil(() => shop.Unconfirmed.Count == 0, "the delivery");
        // Cash granted by the service comes only through these changes. In both cases the balance
        // reaches 100 + 450 = 550, above the maximum.
        shop.Economy.Saves.ExpectedChanges.ForEach(change => change(shop.Economy.Game, true));
        Assert.Equal(550, shop.Cash);
    }

    [Fact]
    public void What_was_paid_for_survives_the_save_game_that_should_receive_it()
    {
        shop.Open();
        var next = shop.Economy.Load();
        // Swaps the save game during the synchronisation that follows the delivery, so the goods
        // are in a game that is no longer active.
        shop.Economy.Saves.Synchronizing = () =>
        {
            if (shop.Cash > 0)
                shop.Economy.Saves.Reload(next);
        };

        shop.Buy("Buy");

        // The purchase reports a cancellation and leaves the payment unconfirmed, so the next game
        // can still claim it.
        Assert.Equal(["cancel"], shop.Results);
        Assert.Single(shop.Unconfirmed);
        Assert.NotNull(shop.Product.UnconsumedTransactionID);
    }

    [Theory]
    [InlineData(false, "success")]
    [InlineData(true, "failure success")]
    public void A_payment_whose_answer_was_lost_is_delivered_as_soon_as_the_store_can_be_asked(bool isStoreGone, string results)
    {
        if (isStoreGone)
            shop.Economy.World.ExpectError("purchasing is not supported");
        shop.Open();
        var hasPaid = false;
        shop.Intercept = request =>
        {
            // Returning null lets a request pass. Before the payment just a POST is stopped;
            // afterwards requests pass if the store is back and fail if it is gone.
            if (hasPaid ? !isStoreGone : request.Method != HttpMethod.Post)
                return null;

            // The payment goes through at the store before the exception is thrown, so the game
            // sees a failed request for something that was paid.
            if (!hasPaid)
                shop.Pay();
            hasPaid = true;
            throw new HttpRequestException("The connection is gone.");
        };

        shop.Buy("Buy");
        shop.Intercept = null;
        // With the store gone the first attempt fails. The second finds the existing payment and
        // delivers it, with no new charge.
        if (isStoreGone)
            shop.Buy("Buy");

        Assert.Equal(results, string.Join(' ', shop.Results));
        // One transaction and 450 cash in both cases show that the player paid once.
        Assert.Equal((450, 1), (shop.Cash, shop.Economy.Game.Transactions.Count));
    }

    [Theory]
    [InlineData(AbstractSaveManager.SaveSyncResult.SavePersistenceException)]
    [InlineData(AbstractSaveManager.SaveSyncResult.SaveError)]
    [InlineData(AbstractSaveManager.SaveSyncResult.SyncConflict)]
    public void The_store_keeps_a_payment_until_its_goods_are_saved(AbstractSaveManager.SaveSyncResult trouble)
    {
        shop.Open();
        // Trouble is reported only between delivery and result: the cash has reached 450 and no
        // result is listed yet. Earlier synchronisations succeed, so the purchase gets as far as
        // the payment.
        shop.Economy.Saves.Synchronizing = () =>
            shop.Economy.Saves.Result = shop.Cash == 450 && shop.Results.Count == 0 ? trouble : AbstractSaveManager.SaveSyncResult.Success;

        shop.Buy("Buy");
        shop.Economy.Saves.Result = AbstractSaveManager.SaveSyncResult.SaveError;
        // Asking for lost purchases while saving fails must neither deliver the goods again nor
        // confirm the payment.
        shop.Economy.Services.Resolve<LostIAPConsumer>().ReportUnconsumedInAppPurchases(shop.Economy.Store, static _ => { });
        shop.Economy.World.Advance(1.0);
        Assert.Equal((450, 1), (shop.Cash, shop.Unconfirmed.Count));

        shop.Economy.Saves.Result = AbstractSaveManager.SaveSyncResult.Success;
        // Saving works again, and a new purchase is charged normally: 450 + 450 = 900. The earlier
        // payment is confirmed along with it.
        shop.Buy("Buy");
        Assert.Equal(["success", "success"], shop.Results);
        Assert.Equal(900, shop.Cash);
        shop.Economy.World.AdvanceUntil(() => shop.Unconfirmed.Count == 0, "the store to hear of both");
    }

    [Fact]
    public void A_lost_purchase_is_delivered_once()
    {
        shop.Pay();
        shop.Open();
        var lost = shop.Economy.Services.Resolve<LostIAPConsumer>();
        var delivered = new List<IReadOnlyList<IStoreItem>>();
        Assert.True(lost.HasUnconsumedInAppPurchases(shop.Economy.Store));

        lost.ReportUnconsumedInAppPurchases(shop.Economy.Store, delivered.Add);
        // The player is asked first. Declining reports an empty list and keeps the payment, so the
        // later call can offer it again.
        shop.Economy.World.AdvanceUntil(() => shop.Economy.World.World.Gui.Press("No"), "the question");
        shop.Economy.World.AdvanceUntil(() => delivered.Count == 1, "the report");
        lost.ReportUnconsumedInAppPurchases(shop.Economy.Store, delivered.Add);
        shop.Economy.World.AdvanceUntil(() => shop.Economy.World.World.Gui.Press("Yes"), "the question");
        shop.Economy.World.AdvanceUntil(() => delivered.Count == 2, "the report");

        // The first report has no items and the second has one, matching the two answers.
        Assert.Equal([0, 1], delivered.Select(items => items.Count));
        Assert.Equal(450, shop.Cash);
        Assert.False(lost.HasUnconsumedInAppPurchases(shop.Economy.Store));
    }

    [Fact]
    public void Money_that_was_given_back_takes_the_purchase_out_of_the_books()
    {
        shop.Pay();
        // The refund happens before the shop opens, so the game first meets the payment as one
        // already returned.
        shop.RefundAll();
        shop.Open();
        // The save game must hold a transaction with the ID of this payment, as that is what the
        // correction removes.
        shop.Economy.Game.Transactions.AddTransaction(
            new(shop.Product.UnconsumedTransactionID!, World.Time.GetUtcNow().UtcDateTime) { HasContentsForNonPurchaser = true }
        );

        shop.Economy.Services.Resolve<LostIAPConsumer>().ReportUnconsumedInAppPurchases(shop.Economy.Store, _ => { });

        shop.Economy.World.AdvanceUntil(() => shop.Economy.Game.Transactions.Count == 0, "the correction");
        Assert.Equal(0, shop.Cash);
    }

    [Fact]
    public void What_was_delivered_before_does_not_pass_for_a_new_purchase()
    {
        var payment = shop.Pay().TransactionID;
        // Books the payment as delivered under its own ID, while the store still lists it as
        // unconfirmed.
        shop.Economy.Game.Transactions.AddTransaction(
            new(payment, World.Time.GetUtcNow().UtcDateTime) { HasContentsForNonPurchaser = true }
        );
        shop.Open();

        shop.Buy("Buy");

        Assert.Equal(["success"], shop.Results);
        // The old payment is not taken for the new one: a second transaction is added and 450 cash
        // is delivered for it.
        Assert.Equal((450, 2), (shop.Cash, shop.Economy.Game.Transactions.Count));
    }

    [Fact]
    public void Whoever_asks_twice_for_a_lost_purchase_is_not_charged_for_another()
    {
        shop.Pay();
        shop.Open();

        // The first round claims the lost payment. The second finds none and is cancelled, because
        // a restoring purchase does not open a new charge.
        for (var i = 0; i < 2; i++)
        {
            shop.Item.Purchase(shop.Economy.Store, "shop", restoring: true)
                .HandlePurchaseResult(() => shop.Results.Add("success"), null, () => shop.Results.Add("cancel"));
            shop.Economy.World.AdvanceUntil(() => shop.Results.Count > i, "the result");
        }

        Assert.Equal(["success", "cancel"], shop.Results);
        Assert.Equal(450, shop.Cash);
    }

    [Fact]
    public void What_the_save_game_knows_already_is_only_confirmed()
    {
        var payment = shop.Pay().TransactionID;
        // The matching transaction ID tells the consumer that these goods were given before.
        shop.Economy.Game.Transactions.AddTransaction(
            new(payment, World.Time.GetUtcNow().UtcDateTime) { HasContentsForNonPurchaser = true }
        );
        shop.Open();

        var delivered = new List<IReadOnlyList<IStoreItem>>();
        shop.Economy.Services.Resolve<LostIAPConsumer>().ReportUnconsumedInAppPurchases(shop.Economy.Store, delivered.Add);

        // The report is there at once and empty, with no question to the player, since there is
        // nothing to deliver.
        Assert.Empty(Assert.Single(delivered));
        // The payment is still confirmed to the store, so it does not turn up again as lost.
        shop.Economy.World.AdvanceUntil(() => shop.Unconfirmed.Count == 0, "the store to hear of it");
        Assert.Equal(0, shop.Cash);
    }
}
