/*
 * Wires the framework's services to a fake clock, a fake save manager and a tiny catalogue, so
 * that rewards, store and currencies can be tried out in memory. The constructor builds the world
 * and fills the shared container, but creates no save game. That happens when Game is first read,
 * directly or through Rewards or Store. Load makes further save games on the same container and
 * installer and leaves the current one alone.
 */
using Engine.Assets;
using Engine.Injection;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Startup;
using Lattix.Util.Time;
using Tests.Runtime.Analytics;

namespace Tests.Runtime.Saving;

/// <summary>A current save game in a game with cash, a few items and a clock that the test sets.</summary>
public sealed class TestEconomy : IDisposable
{
    private readonly LattixInstaller installer = new();

    public TestEconomy()
    {
        World = new TestWorld();
        AnalyticsManager.AnalyticsInstance = Analytics;
        World.World.Resources.Add(nameof(StaticConfiguration), () => Settings);
        // The installer runs first, because the lines below take a service out again and put in
        // the test's own catalogue, clock and save manager.
        installer.Install(Services);
        Services.Remove<IInventoryDeltaReport>();
        Services.AddInstance<IAppConfiguration>(Catalogue);
        Services.AddInstance<ITimeSource>(Clock);
        Services.AddInstance(new LattixConfiguration());
        Services.AddInstance<AbstractSaveManager>(Saves);
        Catalogue.Inventory.Load([DataAsset.Create<InventoryItem>("hood"), DataAsset.Create<InventoryItem>("wheel")]);
        Catalogue.Inventory.Get("hood")!.Name = "Hood";
        var sponsor = DataAsset.Create<DurationItem>("sponsor");
        sponsor.Duration = (float)TimeSpan.FromDays(1).TotalSeconds;
        Catalogue.Expirables.Load([sponsor]);
    }

    public TestWorld World { get; }

    /// <summary>Those that all save games share.</summary>
    public Container Services { get; } = new();

    public FakeTimeSource Clock { get; } = new() { Now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc) };

    public EngineAppConfiguration Catalogue { get; } = new();

    /// <summary>To be changed before the save game begins.</summary>
    public StaticConfiguration Settings { get; } =
        new()
        {
            CurrencyConfigurations =
            [
                .. Enum.GetValues<CurrencyType>()
                    .Select(static type => new StaticConfiguration.CurrencyConfiguration { CurrencyType = type }),
            ],
        };

    /// <summary>
    /// Enum.GetValues sorts by value, so the first entry belongs to the lowest CurrencyType.
    /// </summary>
    public StaticConfiguration.CurrencyConfiguration Cash => Settings.CurrencyConfigurations[0];

    public TestSaveGame Game => field ??= Start();

    public RewardDataContext Rewards => Game.Resolve<RewardDataContext>();

    public StoreItemContext Store => Game.Resolve<StoreItemContext>();

    public TestSaveManager Saves { get; } = new();

    /// <summary>What analytics have been told.</summary>
    public RecordingAnalytics Analytics { get; } = new();

    /// <summary>One that is not current.</summary>
    public TestSaveGame Load(GameDataBase? gameData = null, MergedTransactionData? transactions = null) =>
        new(Services, installer, gameData, transactions);

    public void Dispose()
    {
        // Reading Game starts one if the test has not, so there is a game to resign in either
        // case.
        Game.ResignCurrentGameBase();
        // The world goes last: its disposal fails the test on unannounced errors in the log,
        // including those logged while resigning.
        World.Dispose();
    }

    private TestSaveGame Start()
    {
        var game = Load();
        game.BecomeCurrentGameBase();
        // The save manager learns of the game only now, so code that runs while the game becomes
        // current does not find it there yet.
        Saves.Current = game;
        return game;
    }
}
