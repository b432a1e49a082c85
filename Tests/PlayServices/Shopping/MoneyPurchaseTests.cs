/*
 * Buys gold for money through the shop and compares the player's balance with the payments in the
 * server's database. The tests cancel, decline, defer or interrupt the purchase at various points,
 * and the rule they share is that gold equals the starting balance plus the payments delivered.
 * Pay stops between payment and delivery, VisitShopAndAcceptPendingPurchase collects what is left
 * over, and CountPayments asks the server without moving the game on.
 */
using Lattix.Purchases;
using Lattix.Saving;
using PDLX.Menu.Shop;
using Tests.Play.Engagement;

namespace Tests.Play.Shopping;

/// <summary>Purchases for money, from the shop's card through the platform's store to the save game.</summary>
public sealed class MoneyPurchaseTests : IDisposable
{
    private const string PendingQuestion = "There is a pending purchase.";

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();
    private readonly int startingGold;

    public MoneyPurchaseTests() => startingGold = Gold;

    private int Gold => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;

    private ShopItem Offer => game.FindOffer(static item => item.StoreItem?.Product is not null);

    /// <summary>
    /// Read from the offer itself, so the expected balance follows the shop's configuration.
    /// </summary>
    private int GoldPerPurchase => Offer.StoreItem!.GetContents().GetCurrency(CurrencyType.Gold)!.Amount;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Buy", 1)]
    [InlineData("Cancel", 0)]
    [InlineData("Decline", 0)]
    public void Two_quick_clicks_open_the_store_once_and_only_a_payment_brings_gold(string answer, int purchases)
    {
        // Declining makes the game log an error, which has to be announced before it happens.
        if (answer == "Decline")
            game.Test.ExpectError("Error during IAP");
        var card = game.ScrollTo(Offer);
        card.Click();
        // No frame runs between the clicks, so the second arrives before the store has opened. The
        // single started event below shows that it was ignored.
        card.Click();
        game.Player.WaitUntil(() => game.Player.Shows("no real money is taken"), "the store");
        game.AnswerWith(answer);
        game.Test.Advance(3);

        Assert.Equal(answer == "Decline", game.Player.Shows("Error"));
        Assert.Equal((purchases, startingGold + (purchases * GoldPerPurchase)), (CountPayments(), Gold));
        Assert.Single(game.ReadAnalytics().Events("In_App_Purchase_Started"));
        Assert.Equal(purchases, game.ReadAnalytics().Events("Verified_In_App_Purchase").Count);
    }

    [Fact]
    public void A_purchase_that_is_killed_in_any_frame_is_delivered_exactly_once()
    {
        var restored = 0;
        // Each round lets one more frame pass before the kill, starting with none, until the
        // payment is confirmed before the game dies. That covers each frame of the delivery in
        // turn.
        for (var (frames, hasEnded) = (0, false); !hasEnded; frames++)
        {
            Pay();
            game.Test.AdvanceFrames(frames);
            // Has to be read before the kill, since the relaunched game confirms payments too.
            hasEnded = CountPayments(onlyUnconfirmed: true) == 0;

            game.KillAndRelaunch();
            restored += VisitShopAndAcceptPendingPurchase() ? 1 : 0;

            // Purchases add up over the rounds: after the third, three payments must have brought
            // three times the gold, with none lost or doubled.
            Assert.True(
                startingGold + (CountPayments() * GoldPerPurchase) == Gold,
                $"Killed after {frames} frames, {Gold} Gold are there."
            );
        }

        // Without a restored purchase, no kill would have struck between payment and delivery, and
        // the loop would have shown nothing.
        Assert.NotEqual(0, restored);
    }

    [Fact]
    public void A_deferred_payment_is_offered_at_the_next_visit()
    {
        game.Test.ExpectError("Error during IAP");
        var store = game.Resolve<PlatformStore>();
        store.Delivery = StoreDelivery.Deferred;
        store.DeliveryDelay = TimeSpan.FromSeconds(2);
        game.Player.Press(game.ScrollTo(Offer).Price.BuyButton);
        game.AnswerWith("Buy");
        game.AnswerWith("OK");
        // The delivery falls due after two of these three seconds, yet the gold must wait until
        // the player accepts it in the shop.
        game.Test.Advance(3);
        Assert.Equal(startingGold, Gold);

        game.Restart();

        Assert.True(VisitShopAndAcceptPendingPurchase());
        Assert.Equal((startingGold + GoldPerPurchase, 0), (Gold, CountPayments(onlyUnconfirmed: true)));
    }

    [Fact]
    public void A_store_that_was_away_at_launch_sells_as_soon_as_it_is_back()
    {
        // Only requests to the store's host fail; null lets the others through.
        game.Connection.Intercept = static request =>
            request.RequestUri!.Host.StartsWith($"{PlatformStore.ServiceID}.", StringComparison.Ordinal)
                ? throw new HttpRequestException("away")
                : null;
        game.Restart();
        game.SettleAtHome();

        game.Connection.Intercept = null;
        // Gives the game a minute to reach the store again by itself, without a restart.
        game.Test.Advance(60);
        Pay();
        game.Test.Advance(1);

        Assert.Equal(startingGold + GoldPerPurchase, Gold);
    }

    [Fact]
    public void A_delivery_of_which_the_store_did_not_hear_does_not_hinder_the_next_purchase()
    {
        var isLost = false;
        // The assignment inside the condition makes this fail once: the first confirmation sets
        // isLost and throws, and from then on the first operand is false and requests pass.
        game.Connection.Intercept = request =>
            !isLost && (isLost = request.RequestUri!.AbsolutePath.EndsWith(PlatformStore.ConfirmationsEndpoint, StringComparison.Ordinal))
                ? throw new HttpRequestException("The connection is gone.")
                : null;

        for (var bought = 1; bought <= 2; bought++)
        {
            game.Player.Press(game.ScrollTo(Offer).Price.BuyButton);
            game.AnswerWith("Buy");
            game.Test.Advance(2);
            // The second round shows that the lost confirmation neither blocks a new purchase nor
            // pays the first one again.
            Assert.Equal((bought, startingGold + (bought * GoldPerPurchase)), (CountPayments(), Gold));
        }

        Assert.True(isLost);
    }

    /// <summary>Stops when the store has the payment and the game has not heard of it yet.</summary>
    private void Pay()
    {
        var paidBefore = CountPayments();
        game.Player.Press(game.ScrollTo(Offer).Price.BuyButton);
        game.WaitForDialogButton("Buy").Clicked.Invoke();
        // Compares with the count from before, because earlier rounds may have left payments
        // behind.
        game.Player.WaitUntil(() => CountPayments() > paidBefore, "the payment");
    }

    /// <summary>
    /// Returns whether a pending purchase was offered. Where there is none, as after a delivery
    /// that was complete, it leaves the shop open.
    /// </summary>
    private bool VisitShopAndAcceptPendingPurchase()
    {
        game.SettleAtHome();
        game.Player.Press("Shop");
        game.Test.Advance(1);
        if (!game.Player.Shows(PendingQuestion))
            return false;

        game.AnswerWith("Yes");
        game.Test.Advance(1);
        return true;
    }

    /// <summary>Lets requests under way arrive, and asks the server without running a frame of the game.</summary>
    private int CountPayments(bool onlyUnconfirmed = false)
    {
        Workers.WaitUntilIdle();
        // With onlyUnconfirmed false the bracket is false for all rows and every payment counts;
        // with true, confirmed rows drop out.
        return game.OwnNetwork!.Server.RunAsync(context =>
                context.Db.Find<int>($"SELECT count(*) FROM payments WHERE NOT ({onlyUnconfirmed} AND is_confirmed)")
            )
            .GetAwaiter()
            .GetResult();
    }
}
