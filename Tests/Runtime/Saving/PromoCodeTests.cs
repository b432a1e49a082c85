/*
 * Checks the way of a promo code from a "codes:" link to a transaction that waits in the save
 * game. Add places a code in the catalogue, the redeemer looks it up, and a success leaves an
 * unclaimed transaction and a notification that Note records. Failures end up in the redeemer's
 * Refusals. A redeemer belongs to one save game, so CreateRedeemer is called again when a test
 * changes to another.
 */
using Engine.Assets;
using Engine.Platform;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace Tests.Runtime.Saving;

public sealed class PromoCodeTests : IDisposable
{
    private readonly TestEconomy economy = new();
    private readonly TestRedeemer redeemer;
    private readonly List<string> notes = [];

    public PromoCodeTests()
    {
        redeemer = CreateRedeemer(economy.Game);
        NotificationCenter.DefaultCenter.AddObserver(Note, PromoCodeRedeemer.PromoCodeRedeemedNotification);
    }

    public void Dispose() => economy.Dispose();

    [Fact]
    public void A_code_is_good_once()
    {
        // These dates set no limit, so the code works without a time from the server.
        Add("spring", DateTime.MinValue, DateTime.MaxValue);
        Add("summer", DateTime.MinValue, DateTime.MaxValue);

        redeemer.HandleURL("https://x.example/codes:SPRING");
        redeemer.HandleURL("codes:SPRING");
        // Capitals make no difference, so this is the code just redeemed, and such an immediate
        // repeat is passed over in silence. After "summer" has come between, the same code is
        // refused as already redeemed, which makes the single refusal below.
        redeemer.HandleURL("codes:spring");
        var waiting = Assert.Single(economy.Game.Transactions.GetUnclaimedTransactions());
        Assert.Equal(("spring", "promocode", 1), (waiting.Identifier, waiting.Source, waiting.GetInventory("hood")));
        // The reward waits in the transaction, so the game is saved but the inventory has no hood
        // yet.
        Assert.Equal((1, 1, 0), (redeemer.Claims, economy.Saves.Saves, economy.Game.Inventory["hood"]));

        redeemer.HandleURL("codes:summer");
        redeemer.HandleURL("codes:spring");
        Assert.Equal([PromoCodeResult.AlreadyRedeemedLocally], redeemer.Refusals);
        Assert.Equal(["spring", "summer"], notes);
    }

    [Theory]
    [InlineData(1, 2, true, PromoCodeResult.Inactive)]
    [InlineData(-2, 1, true, PromoCodeResult.Success)]
    [InlineData(-2, -1, true, PromoCodeResult.Expired)]
    [InlineData(-2, 1, false, PromoCodeResult.Unavailable)]
    public void A_code_with_dates_needs_a_time_that_can_be_trusted(int fromDay, int toDay, bool isOnline, PromoCodeResult expected)
    {
        // The dates are judged by the time received from the server. Without a connection even a
        // code within its dates is unavailable.
        TimeManager.Instance.SetReceivedTimestampFromServer(TimeManager.CurrentTimeMillis(), TimeManager.GetElapsedRealtime(), "test");
        economy.World.Device.Reachability = isOnline ? Reachability.ViaLocalNetwork : Reachability.NotReachable;
        Add("dated", World.Time.GetUtcNow().UtcDateTime.AddDays(fromDay), World.Time.GetUtcNow().UtcDateTime.AddDays(toDay));

        Assert.Equal(expected, economy.World.Await(redeemer.HandleCodeAsync("Dated")));
    }

    [Fact]
    public void A_code_may_become_known_while_the_player_waits()
    {
        // The unfinished task holds the redeemer in its search for more codes, so Add can supply
        // the code in the meantime. The frames afterwards let the waiting call go on.
        redeemer.MoreCodes = new TaskCompletionSource();
        redeemer.HandleURL("codes:new");
        Add("new", DateTime.MinValue, DateTime.MaxValue);
        redeemer.MoreCodes.SetResult();
        economy.World.AdvanceFrames(2);
        Assert.Equal(1, redeemer.Claims);

        // The player is told to try again, so that must be possible.
        redeemer.MoreCodes = null;
        // With no task to wait for, an unknown code is refused at once. The repeat must be refused
        // again and not passed over like the repeat of a redeemed code.
        redeemer.HandleURL("codes:later");
        redeemer.HandleURL("codes:later");
        Assert.Equal([PromoCodeResult.Unavailable, PromoCodeResult.Unavailable], redeemer.Refusals);
    }

    [Fact]
    public void A_code_that_waits_goes_over_to_the_next_save_game()
    {
        redeemer.MoreCodes = new TaskCompletionSource();
        redeemer.HandleURL("codes:new");
        // The first redeemer resigns while its search is still open. When the search ends it must
        // neither claim the code for the old game nor report a refusal, as the code now belongs to
        // the next one.
        redeemer.ResignCurrentGame();

        Add("new", DateTime.MinValue, DateTime.MaxValue);
        var next = CreateRedeemer(economy.Load());
        next.HandleURL("codes:new");
        redeemer.MoreCodes.SetResult();
        economy.World.AdvanceFrames(2);

        Assert.Equal((0, 1), (redeemer.Claims, next.Claims));
        Assert.Empty(economy.Game.Transactions.GetUnclaimedTransactions());
        Assert.Empty(redeemer.Refusals);
    }

    private TestRedeemer CreateRedeemer(ISaveGameBase saveGame) =>
        new(saveGame, economy.Catalogue, new SaveManagerSaveGameSource(NotificationCenter.DefaultCenter, economy.Saves));

    private void Add(string code, DateTime activation, DateTime expiration)
    {
        var item = DataAsset.Create<Code>(code);
        item.SetDates(activation, expiration);
        item.Reward = new RewardData().AddInventory("hood", 1);
        // The redeemers share this catalogue, so a code added here can be found by one that
        // already exists.
        economy.Catalogue.UniversalCodes.Insert(item, null);
    }

    private void Note(Notification notification) => notes.Add((string)notification.UserInfo![PromoCodeRedeemer.PromoCodeKey]!);

    private sealed class Code : PromoCode
    {
        public void SetDates(DateTime activation, DateTime expiration) =>
            (ActivationDate, ExpirationDate, Category) = (activation, expiration, "promocode");
    }
}
