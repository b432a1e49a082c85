/*
 * Follows a pre-registration gift from the store's ledger to the player's gold and proves that it
 * is paid a single time. The payment is entered while the game runs, delivered after it is closed
 * and opened again, and then made to look unconfirmed before another restart. Gold and OnLedger
 * read both ends, the player's balance and the server's record.
 */
using Lattix.Saving;
using Lattix.Startup;
using PDLX.GameData;
using PDLX.PreRegistration;
using PDLX.Server.Identity;
using PDLX.Server.Store;

namespace Tests.Play.Engagement;

public class PreRegistrationTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_gift_that_the_store_holds_is_paid_once(bool missesTheStoresReport)
    {
        using var game = HeadlessGame.StartLicensed();
        var before = Gold();
        // The ledger is kept by customer, so the account is taken from the installation's own
        // token.
        var customer = InstallationService.GetAccount(game.Test.Await(game.Resolve<IBackendApp>().GetInstallationTokenAsync()));
        var config = game.Resolve<AppConfiguration>().PreRegistrationReward;
        OnLedger(ledger => ledger.Pay(config.Item!.Product!.ProductID!));

        game.Close();
        game.Open();
        game.WaitForSaveGame();

        // The home page's restore pass then has to find the gift.
        if (missesTheStoresReport)
            game.Resolve<AppPreRegistrationRewardService>().ResignCurrentGame();
        game.Test.AdvanceUntil(() => game.Player.Shows(config.MessageTitle), "the thanks");
        game.SettleAtHome();

        // As if the store had never heard of the delivery: it reports the gift again.
        game.Test.Await(game.OwnNetwork!.Server.RunAsync(static context => context.Db.Execute($"UPDATE payments SET is_confirmed = 0")));
        game.Restart();
        game.SettleAtHome();

        // The second report must add no gold, yet it has to be confirmed again, or the store would
        // keep on reporting it.
        Assert.Equal(before + 50, Gold());
        Assert.Empty(OnLedger(static ledger => ledger.GetUnconfirmed()));

        // Resolved on each call, because the game is reopened between the two readings.
        int Gold() => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;
        T OnLedger<T>(Func<StoreLedger, T> act) =>
            game.Test.Await(game.OwnNetwork!.Server.RunAsync(context => act(new StoreLedger(context, customer))));
    }
}
