/*
 * Runs a started game against its own local server and checks remote configuration, time, sign-in,
 * support requests and store prices from both ends. Tests change the server's files, the
 * connection or the clock, then advance the game until the effect arrives, since the answers come
 * in over several frames. What the server knows is read by running code in its own context. The
 * nested Form and SilentStatus stand in for the support screen.
 */
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.SaveData;
using PDLX.Server.Configuration;
using PDLX.Server.Support;

namespace Tests.Play;

/// <summary>The started game and its services, as the game itself has put them together.</summary>
public sealed class OnlineServicesTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.Start("Controls");
    /// <summary>
    /// Counts the notifications of applied configurations. Tests compare it with an earlier value
    /// to see that a new one has arrived.
    /// </summary>
    private int configurationsApplied;

    private string ServicesFolder => game.OwnNetwork!.ServerFolder;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_makers_change_a_name_and_a_price_and_add_an_offer()
    {
        var catalogue = game.Test.World.Assets.FindAll<AppConfiguration>().Single();
        var item = catalogue.Inventory.First();
        NotificationCenter.DefaultCenter.AddObserver(CountConfiguration, BaseRemoteConfigFetcher.RemoteConfigAppliedNotification);

        // The first round adds the offer, the second changes its price, and the third sends the
        // same content again, which must still be applied and must not add the offer twice.
        foreach (var price in (string[])["5 * 20", "75", "75"])
        {
            // With two dollar signs only doubled braces insert a value, so the single ones are
            // plain JSON.
            File.WriteAllText(
                Path.Combine(ServicesFolder, "Configuration", RemoteConfigService.KeysFile),
                $$"""
                {
                  "Inventory__{{item.ID}}__displayName": "Widow",
                  "New__Store__Surprise": { "_ItemClass": "CurrencyCostStoreItem" },
                  "Store__Surprise__Price__PriceString": "{{price}}"
                }
                """
            );
            // Read before the notification is posted, so that a configuration applied at once is
            // counted too.
            var before = configurationsApplied;
            NotificationCenter.DefaultCenter.PostNotification(IBackendInitialization.InitializedNotification, null);
            game.Test.AdvanceUntil(() => configurationsApplied > before, "the new configuration");
        }

        Assert.Equal("Widow", item.Name);
        // Single also proves that three rounds have left one offer with this ID.
        Assert.Equal("75", ((CurrencyCostStoreItem)catalogue.Store.Single(offer => offer.ID == "Surprise")).Price!.PriceString);
    }

    [Fact]
    public void A_new_player_has_the_right_time_before_anybody_is_signed_in()
    {
        game.Test.Advance(seconds: 1);

        Assert.Null(game.Resolve<IAuthService>().UserId);
        // The game's time may differ from the test clock by up to 2 seconds, although there is no
        // user yet.
        Assert.Equal(game.Test.Clock.GetUtcNow().UtcDateTime, game.Resolve<ITimeSource>().Now, TimeSpan.FromSeconds(2));
    }

    [Fact]
    public void A_licensed_player_is_signed_in_and_connected_and_is_so_again_after_an_offline_start()
    {
        game.Close();
        game.LaunchLicensed();
        game.Test.AdvanceUntil(() => game.Resolve<IAuthService>().Token is not null, "the sign-in");
        // The id is read only after the token has arrived, as there is none before the sign-in. It
        // is kept for the whole test, so the later connection must belong to the same user.
        var user = game.Resolve<IAuthService>().UserId!;
        game.Test.AdvanceUntil(IsConnected, "the socket");

        // The connection is cut before the game closes, so that the next start, a day later,
        // happens without a network.
        game.Connection.IsOnline = false;
        game.Close();
        game.OwnNetwork!.Clock.Advance(TimeSpan.FromDays(1));
        game.Open();

        // Announced before the time in which the failed sign-in is logged, because this error
        // belongs to the test.
        game.Test.ExpectError("User could not be authenticated");
        game.Test.Advance(seconds: 15);
        Assert.False(IsConnected());
        // Nothing else is done after this, so the game has to sign in and reconnect by itself.
        game.Connection.IsOnline = true;

        game.Test.AdvanceUntil(IsConnected, "the socket to come back");

        // Asks the server and not the game, so a socket that only the device believes in does not
        // count.
        bool IsConnected() => game.OwnNetwork!.Server.RunAsync(context => context.IsConnected(user)).GetAwaiter().GetResult();
    }

    [Fact]
    public void A_player_reaches_the_support_with_the_logs()
    {
        game.Test.World.Scenes.Register("Support", static scene => scene.Create("form").AddComponent<Form>());
        var form = game.Test.World.Scenes.Load("Support").FindAll<Form>().Single();
        form.MessageValue = "Where is my wrench?";

        form.SubmitClicked();
        game.Test.AdvanceUntil(() => form.IsSent, "the support");

        var request = Assert.Single(ReadSupport(static store => store.GetRequests()));
        Assert.Equal("Where is my wrench?", request["message"]);
        // The request holds only ids of its attachments. The first is looked up among the server's
        // files and decoded, which proves that the log itself was uploaded.
        Assert.Contains(
            "Starting Session",
            System.Text.Encoding.UTF8.GetString(ReadSupport(store => store.FindFile((string)((List<object?>)request["attachments"]!)[0]!)!))
        );
    }

    [Fact]
    public void The_store_knows_the_price_of_whatever_the_game_sells_for_money()
    {
        game.Close();
        game.LaunchLicensed();
        var catalogue = game.Test.World.Assets.FindAll<AppConfiguration>().Single();
        var products = catalogue.InAppPurchases.GetItems<InAppPurchase>();
        game.Resolve<PDLXSaveManager>().EnsureUserExists();

        // The products become valid while the game runs, and their metadata is compared only after
        // that.
        game.Test.AdvanceUntil(
            () => products.All(static product => product.Validity == InAppPurchaseValidity.Valid),
            "the products of the store"
        );

        Assert.All(products, static product => Assert.Equal((decimal)product.USDPrice, product.Product!.Metadata.LocalizedPrice));
        Assert.Equal("$4.99", catalogue.Store.Get("GoldJar")!.Product!.Price);
    }

    /// <summary>
    /// Builds the store inside the server's context and waits for the result through the test, so
    /// each call reads the current state.
    /// </summary>
    private T ReadSupport<T>(Func<SupportStore, T> read) =>
        game.Test.Await(game.OwnNetwork!.Server.RunAsync(context => read(new SupportStore(context))));

    private void CountConfiguration(Notification notification) => configurationsApplied++;

    /// <summary>
    /// Fills in what the base class leaves to the app and turns the callback after sending into a
    /// flag the test can wait for.
    /// </summary>
    private sealed class Form : SupportManager
    {
        public bool IsSent { get; private set; }

        protected override void SetAppSpecificValues() =>
            (Game, AppID, Status) = ("The Game", "game", SceneObject.AddComponent<SilentStatus>());

        protected override AppSupportSubmitRequest CreateAndAttachFilesToRequest(AppSupportSubmitRequest request)
        {
            // Without this call the request would carry no logs, and the test looks for them on
            // the server.
            AttachIssueLogs(request);
            return request;
        }

        protected override void SupportRequestSent() => IsSent = true;
    }

    /// <summary>
    /// Shows nothing, so the form can report its progress without a dialog in the scene.
    /// </summary>
    private sealed class SilentStatus : AbstractSupportStatusMessage
    {
        public override void Show() { }

        public override void Hide() { }

        protected override void SetContentsInternal(
            string msgTitle,
            string msgBody,
            string confirmButtonText,
            bool useAffirmativeButton
        ) { }
    }
}
