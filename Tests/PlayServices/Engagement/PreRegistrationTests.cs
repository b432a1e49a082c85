/*
 * Checks that a pre-registration gift held by the store reaches the player once, even when it is
 * reported twice or the save cannot be written. The constructor notes the balance and then books
 * the gift as a payment on the server, behind the game's back. Each test reopens the game to let
 * it find the payment, and compares the gold with the unconfirmed payments left on the ledger.
 */
using Lattix.Saving;
using Lattix.Startup;
using PDLX.GameData;
using PDLX.PreRegistration;
using PDLX.Server.Identity;
using PDLX.Server.Store;
using Tests.Play.Saving;

namespace Tests.Play.Engagement;

public sealed class PreRegistrationTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();
    private readonly string customer;
    private readonly int goldBefore;

    public PreRegistrationTests()
    {
        customer = InstallationService.GetAccount(game.Test.Await(game.Resolve<IBackendApp>().GetInstallationTokenAsync()));
        // Must be read before the payment is booked, as both tests expect exactly 50 more than
        // this.
        goldBefore = Gold;
        OnLedger(ledger => ledger.Pay(Gift.Item!.Product!.ProductID!));
    }

    private PreRegistrationRewardConfiguration Gift => game.Resolve<AppConfiguration>().PreRegistrationReward;

    private int Gold => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;

    private IReadOnlyList<Payment> Unconfirmed => OnLedger(static ledger => ledger.GetUnconfirmed());

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_gift_that_the_store_holds_is_paid_once(bool missesTheStoresReport)
    {
        game.Close();
        game.Open();
        game.WaitForSaveGame();

        // The home page's restore pass then has to find the gift.
        if (missesTheStoresReport)
            game.Resolve<AppPreRegistrationRewardService>().ResignCurrentGame();
        WaitForThanks();
        game.SettleAtHome();

        // As if the store had never heard of the delivery: it reports the gift again.
        game.RunSql($"UPDATE payments SET is_confirmed = 0");
        game.Restart();
        game.SettleAtHome();

        // The store has reported the gift twice, yet only 50 is added, and the repeated report is
        // confirmed as well.
        Assert.Equal(goldBefore + 50, Gold);
        Assert.Empty(Unconfirmed);
    }

    [Fact]
    public void The_store_keeps_the_gift_until_it_is_saved()
    {
        game.Close();
        game.OpenSave();
        game.LockSave();
        game.SettleAtHome();
        // With the save locked the gold is already on show, but the payment stays unconfirmed.
        Assert.Equal((goldBefore + 50, 1), (Gold, Unconfirmed.Count));

        game.UnlockSave();
        // The game ends without a regular close, so the balance afterwards shows whether the gift
        // was lost or paid double.
        game.KillAndRelaunch();
        game.SettleAtHome();

        Assert.Equal(goldBefore + 50, Gold);
        Assert.Empty(Unconfirmed);
    }

    private void WaitForThanks() => game.Test.AdvanceUntil(() => game.Player.Shows(Gift.MessageTitle), "the thanks");

    private T OnLedger<T>(Func<StoreLedger, T> act) =>
        game.Test.Await(game.OwnNetwork!.Server.RunAsync(context => act(new StoreLedger(context, customer))));
}
