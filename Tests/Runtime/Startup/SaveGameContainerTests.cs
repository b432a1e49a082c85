/*
 * Checks what a save game's own container holds: separate services for each game, its data records
 * under several types, and an optional promo code redeemer. Install fills the shared root and
 * returns the installer, which each TestSaveGame then takes together with that root to set up its
 * container. A test therefore calls Install once, before it creates its games.
 */
using Engine.Injection;
using Lattix.Ads;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Startup;
using Lattix.Util.Ratings;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Startup;

public sealed class SaveGameContainerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Container root = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Every_save_game_has_services_of_its_own()
    {
        var installer = Install(new LattixInstaller());
        var (one, other) = (new TestSaveGame(root, installer), new TestSaveGame(root, installer));
        Type[] services =
        [
            typeof(CurrencyManager),
            typeof(InventoryManager),
            typeof(ExpirablesManager),
            typeof(ICurrencyData),
            typeof(RatingsPromptManager),
            typeof(AdvertisingEvents),
            typeof(MessageQueueManagerResourceProvider),
            typeof(IPurchaseResultFactory),
            typeof(BadgeService),
            typeof(IInstantiator),
            typeof(StoreItemContext),
            typeof(RewardDataContext),
        ];

        Assert.All(
            services,
            service =>
            {
                // Both halves are needed: one instance within a game, and another in the next.
                // State kept in a shared service would leak from one save game into the other.
                Assert.Same(one.Container.Resolve(service), one.Container.Resolve(service));
                Assert.NotSame(one.Container.Resolve(service), other.Container.Resolve(service));
            }
        );
        Assert.Same(one.Resolve<BadgeService>(), one.Resolve<IBadgeService>());
        // The plain installer leads to no redeemer, so the contract is not even registered.
        Assert.False(one.Container.IsRegistered<PromoCodeRedeemer>());
    }

    [Fact]
    public void Its_records_are_found_under_all_their_names()
    {
        var game = new TestSaveGame(root, Install(new LattixInstaller()));

        // The game is found by interface, by its own class and by its generic base, and each
        // lookup must give this very object and not a new one.
        Assert.All(
            [typeof(ISaveGameBase), typeof(TestSaveGame), typeof(SaveGameBase<MainDataBase<GameDataBase>, GameDataBase>)],
            name => Assert.Same(game, game.Container.Resolve(name))
        );
        Assert.Same(game.Identity, game.Resolve<IdentityData>());
        Assert.Same(game.Transactions, game.Resolve<MergedTransactionData>());
        Assert.Same(game.GameData, game.Resolve<GameDataBase>());
        Assert.Same(game.GameData.Expirables, game.Resolve<ExpirableData>());
        Assert.Same(game.GameData.Inventory, game.Resolve<InventoryData>());
    }

    [Fact]
    public void A_game_with_promo_codes_redeems_those_of_the_current_save_game()
    {
        var game = new TestSaveGame(root, Install(new CodeInstaller()));
        var redeemer = game.Resolve<TestRedeemer>();
        Assert.Same(redeemer, game.Resolve<PromoCodeRedeemer>());

        // A link reaches the redeemer between BecomeCurrentGameBase and ResignCurrentGameBase. Of
        // the three links just "codes:now" falls in that span, hence a single refusal.
        test.Device.ActivateLink("codes:early");
        game.BecomeCurrentGameBase();
        test.Device.ActivateLink("codes:now");
        game.ResignCurrentGameBase();
        test.Device.ActivateLink("codes:late");

        Assert.Equal([PromoCodeResult.Unavailable], redeemer.Refusals);
    }

    private LattixInstaller Install(LattixInstaller installer)
    {
        installer.Install(root);
        root.AddInstance<IAppConfiguration>(new EngineAppConfiguration());
        root.AddInstance(new LattixConfiguration());
        root.AddInstance<AbstractSaveManager>(new TestSaveManager());
        return installer;
    }

    private sealed class CodeInstaller : LattixInstaller
    {
        /// <summary>
        /// Naming a type here gets the redeemer registered, both under its own class and as
        /// PromoCodeRedeemer.
        /// </summary>
        protected override Type PromoCodeRedeemerType => typeof(TestRedeemer);
    }
}
