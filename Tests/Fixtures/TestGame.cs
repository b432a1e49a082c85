using Engine.Injection;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using Lattix.Util.Net.Services;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.Content.Data;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Gameplay.Tuning;
using PDLX.SaveData;
using PDLX.Startup;
using Tests.Runtime.Analytics;
using Tests.Runtime.Saving;

namespace Tests;

/// <summary>A current save game with the game's real services and catalogue, without scenes, server or files.</summary>
public sealed class TestGame : IDisposable
{
    private readonly AppInstaller installer = new();

    /// <param name="arrange">Changes the catalogue or the app's services before the save game is created.</param>
    public TestGame(Action<TestGame>? arrange = null)
    {
        try
        {
            Test.Device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
            AnalyticsManager.AnalyticsInstance = Analytics;
            Test.World.Resources.Add(nameof(StaticConfiguration), CatalogueLoader.LoadStaticConfiguration);
            CoinTemplates.Register(Test.World.Content);
            CoinTemplates.AddDefaultTarget(Test.World.Scenes.Persistent.CreateUi("Coin target"));
            FormulaTypes.Register();
            InventoryManager.Initialize();
            CurrencyManager.Initialize();
            installer.Install(App);
            Catalogue = CatalogueLoader.Load();
            Catalogue.Install(App);
            App.AddInstance(new LattixConfiguration());
            App.AddInstance<IAuthService>(new TestAccount("player"));
            App.AddInstance<AbstractSaveManager>(Saves);
            App.Inject(Catalogue.Store);
            Catalogue.Initialize(App.Resolve<ConfigManager>());
            App.Resolve<GameplayConfigurationConstantsManager>().Initialize<GameplayConfigurationConstants>();
            arrange?.Invoke(this);
            Load(new GameData());
        }
        catch
        {
            // This reports the errors that the game has logged, which explain the failure.
            Test.Dispose();
            throw;
        }
    }

    public TestWorld Test { get; } = new();

    /// <summary>The root container.</summary>
    public Container App { get; } = new();

    public AppConfiguration Catalogue { get; }

    public RecordingAnalytics Analytics { get; } = new();

    public TestSaveManager Saves { get; } = new();

    public SaveGame Save { get; private set; } = null!;

    public GameData Data => Save.GameData;

    public DateTime Now => Get<ITimeSource>().Now;

    /// <summary>A service of the current save game or of the app.</summary>
    public T Get<T>()
        where T : class => Save.Resolve<T>();

    public void Give(IItem item, int amount = 1) => Save.Inventory.AwardInGame(item.ID, amount);

    public int Balance(CurrencyType currency) => Save.Currency.GetCurrency(currency).Balance;

    public void SetBalance(CurrencyType currency, int amount) => Save.Inventory.ResetToValue(currency.ToString(), amount);

    /// <summary>Jumps the clock ahead and runs the scheduled actions that have fallen due.</summary>
    public void Skip(TimeSpan time)
    {
        Test.Clock.Advance(time);
        NotificationCenter.DefaultCenter.PostNotification(new TimeChangeNotification());
        Test.AdvanceFrames(1);
    }

    /// <summary>Moves the game clock, but not the device's.</summary>
    public void SetClock(TimeSpan ahead) =>
        TimeManager.Instance.SetReceivedTimestampFromServer(
            new DateTimeOffset(Now + ahead).ToUnixTimeMilliseconds(),
            TimeManager.GetElapsedRealtime(),
            "server"
        );

    /// <summary>Writes the game data to text and makes a new save game from it current, as closing and starting the game does.</summary>
    public void Restart(TimeSpan closedFor = default)
    {
        Data.Validate();
        var json = ReflectionSerializer.SerializeToJSON(Data);
        Save.ResignCurrentGameBase();
        Test.Clock.Advance(closedFor);
        var loaded = ReflectionDeserializer.DeserializeFromJSON<GameData>(json)!;
        loaded.Validate();
        Load(loaded);
    }

    public void Dispose()
    {
        try
        {
            Save.ResignCurrentGameBase();
        }
        finally
        {
            Test.Dispose();
        }
    }

    private void Load(GameData data)
    {
        Saves.Current = Save = new SaveGame(data, new IdentityData(), new MergedTransactionData(), App.Resolve<ITimeSource>(), installer);
        Save.BecomeCurrentGameBase();
    }
}
