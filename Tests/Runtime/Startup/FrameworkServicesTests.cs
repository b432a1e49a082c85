/*
 * Installs LattixInstaller into a container and checks which class stands behind each listed
 * contract, then follows injection as a save game comes and goes. The first test turns the names
 * in Services into types through the Framework lookup and resolves them one after another. The
 * second uses two containers, the root and that of a save game, each with a different string
 * fetcher, so the fetcher found in a scene or message tells which container served it.
 * InstallSaveGameRuntime and UninstallSaveGameRuntime bound the time in which the save game's
 * container is in charge.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Purchases;
using Lattix.Saving;
using Lattix.Startup;
using Lattix.Util.Notifications;
using Lattix.Util.Threading;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Startup;

public class FrameworkServicesTests
{
    /// <summary>Contracts and the classes behind them, area by area.</summary>
    private static readonly (string Contract, string Class)[] Services =
    [
        ("IRemoteConfigFetcher", "RemoteConfigFetcher"),
        ("IBackendInitialization", "BackendInitialization"),
        ("SceneLoadInjector", "SceneLoadInjector"),
        ("IInstantiator", "InstantiationInjector"),
        ("GameplayConfigurationConstantsManager", "GameplayConfigurationConstantsManager"),
        ("ITimeSource", "DefaultTimeSource"),
        ("MessageQueueManager", "MessageQueueManager"),
        ("LattixConfigDownloader", "LattixConfigDownloader"),
        ("IVornickHttpClient", "VornickHttpClient"),
        ("IAppSupportClient", "AppSupportClient"),
        ("IStringFetcher", "DefaultStringFetcher"),
        ("ConfigManager", "ConfigManager"),
        ("RandomNumberGenerator", "RandomNumberGenerator"),
        ("ScheduledAction+Builder", "ScheduledAction+Builder"),
        ("TestEnvironmentInstance", "TestEnvironmentInstance"),
        ("IVibrationController", "AndroidVibrationController"),
        ("IVornickIDsDataSource", "VornickIDsDataSource"),
        ("IThreadingUtil", "ThreadingUtil"),
        ("NotificationCenter", "NotificationCenter"),
        ("Skarnel", "Skarnel"),
        ("SpendingService", "SpendingService"),
        ("IAnalytics", "CompoundAnalytics"),
        ("IBackendMessagingImpl", "BackendMessagingImpl"),
        ("UpdateManager", "UpdateManager"),
        ("IConsentManager", "UMPConsentManager"),
        ("ATTManager", "ATTManager"),
        ("PushManager", "PushManager"),
        ("SurveyService", "SurveyService"),
        ("IncentivizedVideoLoader", "IncentivizedVideoLoader"),
        ("LocalNotificationService", "LocalNotificationService"),
        ("IVideoLoader", "AdNetworkVideoLoader"),
        ("IInterstitialLoader", "AdNetworkInterstitialLoader"),
        ("AdNetworkInitialization", "AdNetworkInitialization"),
        ("IOfferwallManager", "DummyOfferwallManagerImpl"),
        ("BackendAnalytics", "BackendAnalytics"),
        ("AttributionAnalytics", "AttributionAnalytics"),
        ("LostIAPConsumer", "LostIAPConsumer"),
        ("IBackendAuth", "BackendAuthImpl"),
        ("IBackendCredentialFactory", "BackendCredentialFactoryImpl"),
        ("IAuthService", "BackendAuthService"),
        ("ILattixWebRequestFactory", "LattixWebRequestFactory"),
        ("IDrevonAuthAPIService", "DrevonAuthAPIService"),
        ("ITournamentAPIService", "TolvikTournamentAPIService"),
        ("IVornickDynamicLinksAPIService", "VornickDynamicLinksAPIService"),
        ("IGuildService", "GuildService"),
        ("VornickChatHandler", "VornickChatHandler"),
        ("AppRewardsAPIClient", "AppRewardsAPIClient"),
        ("ILumiskWebSocketClient", "LumiskWebSocketClient"),
        ("IWebSocket", "LumiskWebSocket"),
        ("ILumiskWebSocketConfiguration", "DefaultLumiskWebSocketConfiguration"),
        ("ILumiskUpdateSaveDataHandler", "LumiskUpdateSaveDataHandler"),
        ("IVornickIDFetcherModule", "LumiskVornickIDsModule"),
        ("IUpdateManagerSource", "LattixConfigurationUpdateManagerSource"),
        ("IPurchaseAPIService", "PirrowPurchaseAPIService"),
        ("ISyncServiceLocalStorage", "FileSystemSyncServiceLocalStorage"),
        ("GlobalDataAPIService", "GlobalDataAPIService"),
        ("HarvaneSaveDataAPIService", "HarvaneSaveDataAPIService"),
        ("SaveBacking", "HarvaneSaveBacking"),
        ("ISaveGameSource", "SaveManagerSaveGameSource"),
        ("IVornickWebServiceClientFactory", "VornickWebServiceClientFactory"),
        ("IEngineGamingServicesHandler", "EngineGamingServicesHandler"),
        ("DesignConsoleToggler", "DesignConsoleToggler"),
        ("IConsoleDisplayListener", "DesignConsoleToggler+ConsoleDisplayListener"),
        ("IDesignConsoleMainScreen", "DesignConsoleMainScreen"),
        ("IIAPService", "IAPService"),
        ("IInAppPurchaseDatabaseHandler", "ProductConfigurationInAppPurchaseDatabaseHandler"),
        ("IEnginePurchasingInitializer", "DefaultEnginePurchasingInitializerImpl"),
    ];

    /// <summary>
    /// Maps a type's simple name to its types; a nested type is filed as outer plus inner, so
    /// Builder inside ScheduledAction is found under "ScheduledAction+Builder". A lookup accepts
    /// several types with one name, where a dictionary would throw while the class is being loaded.
    /// The call to Single in the test then demands that a listed contract be unique.
    /// </summary>
    private static readonly ILookup<string, Type> Framework = typeof(LattixInstaller)
        .Assembly.GetTypes()
        .ToLookup(type => type.DeclaringType is { } outer ? $"{outer.Name}+{type.Name}" : type.Name);

    [Fact]
    public void Every_service_can_be_had()
    {
        using var test = new TestWorld();
        test.Device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
        var container = new Container();
        new LattixInstaller().Install(container);
        // These three are supplied by hand on top of the installer, before the first service is
        // resolved, so that services depending on them can find them.
        container.AddInstance<IAppConfiguration>(new EngineAppConfiguration());
        container.AddInstance(new LattixConfiguration());
        container.AddInstance<AbstractSaveManager>(new TestSaveManager());

        // Type.Name leaves out the outer class, so just the part behind the last '+' is compared:
        // "DesignConsoleToggler+ConsoleDisplayListener" becomes "ConsoleDisplayListener". A failed
        // row does not hide the others, because Assert.All gathers the failures.
        Assert.All(
            Services,
            service => Assert.Equal(service.Class.Split('+')[^1], container.Resolve(Framework[service.Contract].Single()).GetType().Name)
        );
        // The container must hand out the same objects that static access gives; a second
        // notification center would separate observers from posters.
        Assert.Same(NotificationCenter.DefaultCenter, container.Resolve<NotificationCenter>());
        Assert.Same(ThreadingUtil.Instance, container.Resolve<IThreadingUtil>());
        Assert.Same(container.Resolve<IAPService>(), container.Resolve<IIAPService>());
        // The resolved factory picks the handler by the item it is given, here a currency cost
        // item.
        Assert.IsType<HarvanePirrowStoreItemHandler>(container.Resolve<Func<IStoreItem, StoreItemHandler>>()(new CurrencyCostStoreItem()));
    }

    [Fact]
    public void Scenes_and_messages_get_the_services_of_the_current_save_game()
    {
        using var test = new TestWorld();
        test.World.Scenes.Register("Next", static scene => scene.Create("reader").AddComponent<Reader>());
        var (root, installer, texts) = (new Container(), new LattixInstaller(), new DefaultStringFetcher());
        installer.Install(root);
        var messages = root.Resolve<MessageQueueManager>();
        root.AddInstance<IAppConfiguration>(new EngineAppConfiguration());
        root.AddInstance(new LattixConfiguration());
        var own = new TestSaveGame(root, installer).Container;
        // Gives this save game a fetcher of its own. Since the root resolves to another object,
        // Assert.Same can tell the two containers apart.
        own.AddInstance<IStringFetcher>(texts);
        // Loaded before the runtime is installed, as the message on the next line is queued before
        // it. The reader must still end up with the save game's fetcher.
        var early = LoadReader();
        var before = messages.GameMessages.QueueMessageAsync(new ReadingMessage());

        installer.InstallSaveGameRuntime(own);
        var question = new ReadingMessage();
        var during = messages.GameMessages.QueueMessageAsync(question);
        var outliving = new ReadingMessage();
        // System messages are served by the root container even while a save game is in charge, so
        // this one gets the root's fetcher.
        messages.SystemMessages.QueueMessage(outliving);
        Assert.All([early.Texts, LoadReader().Texts, question.Texts], found => Assert.Same(texts, found));
        Assert.Same(root.Resolve<IStringFetcher>(), outliving.Texts);

        // Takes the save game out of service: scenes loaded from now on are served by the root
        // again.
        installer.UninstallSaveGameRuntime(own);
        Assert.Same(root.Resolve<IStringFetcher>(), LoadReader().Texts);
        // Both game messages, the one queued before the runtime and the one queued during it,
        // complete as Destroyed. Code awaiting a message is therefore not left waiting once its
        // save game is gone.
        Assert.All([before, during], ended => Assert.Equal(DialogResult.Destroyed, test.Await(ended).Result));

        Reader LoadReader() => test.World.Scenes.Load("Next").FindAll<Reader>().Single();
    }

    /// <summary>
    /// Starts with no fetcher and sets none itself, so a null here would mean that injection passed
    /// it by.
    /// </summary>
    private sealed class Reader : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public IStringFetcher? Texts { get; set; }
    }

    /// <summary>
    /// Show and Hide do nothing, so a message does not finish by itself and its task ends when the
    /// queue is torn down.
    /// </summary>
    private sealed class ReadingMessage : IQueueableMessage
    {
        public string ID => "reading";

        public IQueueableMessageDisplayer? Queue { get; set; }

        [InjectedProperty]
        public IStringFetcher? Texts { get; set; }

        public void Show() { }

        public void Hide() { }
    }
}
