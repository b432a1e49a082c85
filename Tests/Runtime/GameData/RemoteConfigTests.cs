/*
 * Runs the remote configuration from the server's key file to the game's items. Publish writes
 * that file into the folder of a RemoteConfigService, a RemoteConfigFetcher downloads it through
 * BackendRemoteConfig, and ConfigManager hands the result to the subscribed Catalogue. Fetches go
 * on while the test world's time is advanced, so tests call Initialize or Refresh and then wait
 * with AdvanceUntil before they look at the items. Other tests cover the parsing of flat keys, the
 * version list and LattixConfigDownloader, which fetches an application's own configuration.
 */
using System.Net;
using Engine.Assets;
using Engine.Json;
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Util.Net;
using Lattix.Util.Notifications;
using Lattix.Util.Threading;
using PDLX.Server.Configuration;

namespace Tests.Runtime.GameData;

public sealed class RemoteConfigTests : IDisposable
{
    private static readonly RemoteConfigSettings Settings = new()
    {
        KeysAddress = new Uri("https://config.game.example/keys"),
        ApplicationsAddress = new Uri("https://config.game.example/applications/"),
    };

    private readonly TestWorld test = new();
    private readonly TestServices services;
    private readonly string folder;
    private readonly ConfigManager manager = new();
    private readonly GameplayConfigurationConstantsManager constants = new();
    private readonly MockBackendInitialization backend = new() { BackendInitialized = true };
    private readonly Catalogue catalogue = DataAsset.Create<Catalogue>("Catalogue");

    /// <summary>
    /// The catalogue is filled before it subscribes, so fetched values find their items. PostInject
    /// also hands over the items already present; clearing the list afterwards leaves it to record
    /// those that a configuration adds.
    /// </summary>
    public RemoteConfigTests()
    {
        services = new TestServices(test, new RemoteConfigService(Settings));
        folder = Path.Combine(services.Folder, RemoteConfigService.Folder);
        catalogue.Inventory.Load([CreateItem("Hood, black", "Hood"), CreateItem("Roof", "Roof")]);
        catalogue.Store.Load([CreateOffer("Offer3", "100"), CreateOffer("Offer4", "200")]);
        catalogue.PostInject(item => catalogue.Injected.Add(item));
        catalogue.Injected.Clear();
        manager.SubscribeToRemoteConfigUpdates(catalogue, applyLastFetch: true);
    }

    /// <summary>
    /// The services were built on the test world, so they go first.
    /// </summary>
    public void Dispose()
    {
        services.Dispose();
        test.Dispose();
    }

    /// <summary>
    /// The clock stands at 14 seconds while the fetch is still open and at 16 when it must have
    /// failed, which brackets the limit of fifteen.
    /// </summary>
    [Fact]
    public void A_silent_server_is_given_up_after_fifteen_seconds()
    {
        test.World.Http = new HttpClient(new SilentServer());
        var config = new BackendRemoteConfig(Settings);

        var fetch = config.FetchAsync();
        test.Advance(seconds: 14);
        Assert.False(fetch.IsCompleted);
        test.Advance(seconds: 2);

        Assert.Equal(RemoteConfigFetchStatus.Failure, config.LastFetchStatus);
    }

    /// <summary>
    /// "_displayName" sets the name just as "displayName" does in the next test. "Hood_black"
    /// stands for the ID "Hood, black", whose comma and space a key does not carry.
    /// </summary>
    [Fact]
    public void A_marked_field_is_also_reached_by_its_exact_name()
    {
        Publish("""{ "Inventory": { "Hood_black": { "_displayName": "Exact" } } }""");
        var fetcher = CreateFetcher();

        fetcher.Initialize();
        test.AdvanceUntil(() => fetcher.ConfigFetchState == RemoteConfigFetchState.Success, "the configuration");

        Assert.Equal("Exact", catalogue.Inventory.Get("Hood, black")!.Name);
    }

    /// <summary>
    /// Mixes the accepted ways to write a key: levels parted by double underscores or dots, nested
    /// maps, and JSON inside a text. Offer7 is created with price "1" under New, and the Store key
    /// then changes it to 75 Gold, so new items have to be made before changes are applied.
    /// </summary>
    [Fact]
    public void The_makers_rename_an_item_change_a_price_and_add_an_offer_in_its_place()
    {
        Publish(
            """
            {
              "Inventory__Hood_black__displayName": "1320",
              "Store.Offer4.Price": "{\"PriceString\": \"15 * 20\"}",
              "New__Store": { "Offer7": { "_ItemClass": "CurrencyCostStoreItem", "_After": "Offer3", "Tags": ["daily"], "Price": { "PriceString": "1" } } },
              "Store__Offer7__Price": { "PriceString": "75", "Currency": "Gold" }
            }
            """
        );
        var fetcher = CreateFetcher();

        fetcher.Initialize();
        test.AdvanceUntil(() => fetcher.ConfigFetchState == RemoteConfigFetchState.Success, "the configuration");
        // The same keys arrive a second time. Offer7 exists by now, so it must be neither added
        // nor injected again, which the single entries expected below would reveal.
        fetcher.Refresh();
        test.AdvanceUntil(() => fetcher.ConfigFetchState == RemoteConfigFetchState.Success, "the configuration");

        Assert.Equal("1320", catalogue.Inventory.Get("Hood, black")!.Name);
        Assert.Equal(["Offer3", "Offer7", "Offer4"], catalogue.Store.Select(item => item.ID));
        // The price keeps its expression as text; nothing has turned it into 300.
        Assert.Equal("15 * 20", PriceOf("Offer4").PriceString);
        Assert.Equal(("75", Lattix.Saving.CurrencyType.Gold), (PriceOf("Offer7").PriceString, PriceOf("Offer7").Currency));
        // Just the new offer was injected, because the list was cleared after the loaded items had
        // passed through.
        Assert.Equal([catalogue.Store.Get("Offer7")!], catalogue.Injected);
        Assert.Equal(["Offer7"], catalogue.Store.GetItems("daily").Select(item => item.ID));
    }

    /// <summary>
    /// Error texts are parted by "|", as one bad input may be reported at more than one stage.
    /// Class names are confined to StoreItem: a system class is refused, and so is InventoryItem,
    /// which exists but is of another kind. The number 250 is valid JSON but cannot become a price
    /// object.
    /// </summary>
    [Theory]
    [InlineData("""{ "Store__Offer4__Price": "250"} trailing""", "no JSON|cannot be read")]
    [InlineData("""[1, 2]""", "cannot be read")]
    [InlineData("""{ "Store__Offer4__Price": "{\"PriceString\": " }""", "Store__Offer4__Price is no JSON|Price cannot be")]
    [InlineData("""{ "Store__Offer4__Price": "250" }""", "CurrencyCostStoreItem.Price cannot be 250")]
    [InlineData("""{ "New__Store__Evil": "System.Diagnostics.Process" }""", "'System.Diagnostics.Process' is no class of StoreItem")]
    [InlineData("""{ "New__Store__Evil": "InventoryItem" }""", "'InventoryItem' is no class of StoreItem")]
    [InlineData("""{ "New__Store__Evil": "" }""", "no class of StoreItem that can be made")]
    public void What_makes_no_sense_is_told_and_changes_nothing(string keys, string error)
    {
        foreach (var part in error.Split('|'))
            test.ExpectError(part);
        Publish(keys);
        // Taken before the fetch, since the catalogue is changed in place.
        var before = Describe();
        var fetcher = CreateFetcher();

        fetcher.Initialize();
        // Even senseless content ends in Success, because the state tells that the fetch went
        // through and not that its values could be used.
        test.AdvanceUntil(() => fetcher.ConfigFetchState == RemoteConfigFetchState.Success, "the configuration");

        Assert.Equal(before, Describe());
        Assert.Contains(test.LogLines, line => line.Kind == LogKind.Error && error.Split('|').Any(line.Text.Contains));
    }

    /// <summary>
    /// Cuts the key file to nothing, to one character and to 4096, and expects the service to
    /// answer at full length again instead of passing on the stump.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(4096)]
    public void The_first_news_are_listed_even_if_a_full_disk_had_cut_them_short(int length)
    {
        var news = FetchKeys();
        test.Clock.Advance(TimeSpan.FromDays(1));
        // A day later the answer is the same, so the list is not rebuilt with new content at each
        // request.
        Assert.Equal(news, FetchKeys());

        Publish(news[..length]);

        Assert.Equal(news.Length, FetchKeys().Length);
    }

    /// <summary>
    /// A second fetcher plays the next run. It has its own BackendRemoteConfig, so what it knows at
    /// the start must have been stored outside the first one.
    /// </summary>
    [Fact]
    public void What_was_fetched_once_is_there_at_once_in_the_next_run()
    {
        Publish("""{ "flag_newShop": "on", "flag_odd": "maybe", "test_Price": "5", "Price": "10", "Old": "x" }""");
        test.ExpectError("flag_odd");
        var first = CreateFetcher();
        first.Refresh();
        // Refresh starts the fetch by itself, without Initialize and before time moves.
        Assert.NotEqual(RemoteConfigFetchState.Idle, first.ConfigFetchState);
        test.AdvanceUntil(() => first.ConfigFetchState == RemoteConfigFetchState.Success, "the configuration");
        // "on" counts as true. "maybe" is reported and counts as false, and a flag asked for
        // without its "flag_" prefix is not found. Price is still 10 here because test parameters
        // are off.
        Assert.Equal(
            (true, false, false, "10"),
            (first.CheckFlag("flag_newShop"), first.CheckFlag("flag_odd"), first.CheckFlag("newShop"), first.Configs["Price"])
        );

        // From now on "test_Price" takes the place of "Price", which is why the listener gets 5
        // and not 10.
        constants.Constants.UseBackendTestParams = true;
        // With the connection dead, values can come just from the stored fetch or the defaults.
        services.Connection.Intercept = static _ => throw new HttpRequestException("unplugged");
        var listener = new Listener();
        // Without applyLastFetch the listener is not given what the manager still remembers from
        // the first fetcher, which would spoil the check.
        manager.SubscribeToRemoteConfigUpdates(listener, applyLastFetch: false);
        var second = CreateFetcher();
        second.SetDefaultsAsync(new Dictionary<string, object?> { ["Price"] = "1", ["Later"] = "2" });
        second.Refresh();

        // Read before time is advanced, so the stored values are delivered during the calls above.
        // The default "1" for Price loses to the stored keys, while Later is in none of them and
        // gets its default, turned from the text "2" into a number.
        Assert.Equal((5L, "x", 2L), (listener.Last!["Price"], listener.Last["Old"], listener.Last["Later"]));
        test.AdvanceUntil(() => second.LastFetchComplete, "the failed fetch");
        Assert.Equal(
            (RemoteConfigFetchStatus.Failure, RemoteConfigFailureReason.Error),
            (second.LastFetchStatus, second.LastFetchFailureReason)
        );

        // Status 429 is told apart from other failures, so callers can see that they asked too
        // often.
        services.Connection.Intercept = static _ => new HttpResponseMessage(HttpStatusCode.TooManyRequests);
        second.Refresh();
        test.AdvanceUntil(() => second.LastFetchComplete, "the refused fetch");
        Assert.Equal(RemoteConfigFailureReason.Throttled, second.LastFetchFailureReason);
    }

    /// <summary>
    /// Initialize waits for the backend and stays Idle; the fetch begins inside InitializeBackend,
    /// without another call to the fetcher.
    /// </summary>
    [Fact]
    public void Nothing_happens_before_the_hosted_services_have_started()
    {
        backend.BackendInitialized = false;
        var fetcher = CreateFetcher();

        fetcher.Initialize();
        Assert.Equal(RemoteConfigFetchState.Idle, fetcher.ConfigFetchState);

        backend.InitializeBackend();
        Assert.NotEqual(RemoteConfigFetchState.Idle, fetcher.ConfigFetchState);
    }

    /// <summary>
    /// "Version_1_8_0" becomes the version 1.8.0. The keys "Version_1_8_0b" and "Version_" give no
    /// version and make no entry, and ForceUpdate beside them is read as an ordinary field.
    /// </summary>
    [Fact]
    public void Versions_are_added_by_their_keys_and_changed_later()
    {
        var configuration = DataAsset.Create<LattixConfiguration>();
        configuration.Initialize(manager);

        // The first round adds the version and the second finds it again: there must be one entry,
        // with 28 in place of 26.
        foreach (var level in (int[])[26, 28])
        {
            manager.PublishFetchCompleted(
                JsonText.TryParseMap(
                    $$$"""
                    {"UpdateManager":{"Version_1_8_0":{"MinAndroidAPI":{{{level}}},"Changes":["More rain"]},"Version_1_8_0b":{},"Version_":{},"ForceUpdate":{"ToAppVersion":"1.8.0"}},
                     "RatingsPrompt":{"MaxPromptsPerYear":5,"enabled":false}}
                    """
                )!,
                fromCache: true
            );
        }

        var (version, info) = configuration.UpdateManager!.Versions!.Single();
        Assert.Equal(("1.8.0", "1.8.0", 28, "More rain"), (version, info.Version, info.MinAndroidAPI, info.Changes.Single()));
        Assert.Equal("1.8.0", configuration.UpdateManager.ForceUpdate!.ToAppVersion);
        // The lower-case "enabled" has no effect on Enabled, although MaxPromptsPerYear next to it
        // is taken over.
        Assert.Equal((5, true), (configuration.RatingsPrompt!.MaxPromptsPerYear, configuration.RatingsPrompt.Enabled));
    }

    /// <summary>
    /// Keys and values are parted by "|" and paired by position. A later "a.b" replaces the plain 5
    /// under "a" with a map, and two dots in a row make a level with an empty name. " 007 " becomes
    /// 7, but "true", "NaN" and 1e999 stay texts. Text that looks like JSON but cannot be parsed,
    /// such as "[Beta] New cars", is kept as it is, and so is an object behind eight spaces, while
    /// two spaces do no harm.
    /// </summary>
    [Theory]
    [InlineData("a.b|a__c", "5|true", """{"a":{"b":5,"c":"true"}}""")]
    [InlineData("a|a.b", "5|1.5", """{"a":{"b":1.5}}""")]
    [InlineData("a..b", "1e5", """{"a":{"":{"b":100000}}}""")]
    [InlineData("a", "[Beta] New cars", """{"a":"[Beta] New cars"}""")]
    [InlineData("a|b|c", " 007 |NaN|1e999", """{"a":7,"b":"NaN","c":"1e999"}""")]
    [InlineData("a|b|c", "{}|  {\"x\":[1]}|[1,2]", """{"a":{},"b":{"x":[1]},"c":[1,2]}""")]
    [InlineData("a|b|c", "{x|        {\"x\":1}|", """{"a":"{x","b":"        {\"x\":1}","c":""}""")]
    public void Flat_keys_become_maps_and_texts_become_values(string keys, string values, string expected)
    {
        var map = new JsonMap();
        foreach (var (key, value) in keys.Split('|').Zip(values.Split('|')))
            BackendRemoteConfigUtil.AddToDictionary(map, key, value);

        Assert.Equal(expected, JsonText.Write(map));
    }

    /// <summary>
    /// Two calls made while the download is under way share one request, and their callbacks run in
    /// the order of the calls.
    /// </summary>
    [Fact]
    public void The_applications_own_configuration_is_downloaded_once()
    {
        File.WriteAllText(Path.Combine(folder, "raceway.json"), """{ "Limit": 12 }""");
        // The service's real answer is fetched before Intercept is set, so that the interceptor
        // can replay it and count requests.
        var answer = test.Await(test.World.Http.GetStringAsync(new Uri(Settings.ApplicationsAddress, "raceway/config")));
        var downloader = new LattixConfigDownloader(NotificationCenter.DefaultCenter, ThreadingUtil.Instance, Settings);
        var events = new List<string>();
        services.Connection.Intercept = request =>
        {
            events.Add("request");
            return new HttpResponseMessage { Content = new StringContent(answer) };
        };

        downloader.FetchConfigOrTimeout(() => events.Add("first"));
        downloader.FetchConfigOrTimeout(() => events.Add("second"));
        // Nothing has arrived yet, so the default passed in is returned; after the download the
        // same call gives 12.
        Assert.Equal(3, downloader.Get("Limit", 3));
        test.AdvanceUntil(() => events.Contains("second"), "the download");
        // Once the configuration is there the callback runs at once: time is not advanced again
        // before the list is checked, and no second request appears in it.
        downloader.FetchConfigOrTimeout(() => events.Add("third"));

        Assert.Equal(["request", "first", "second", "third"], events);
        Assert.Equal(12, downloader.Get("Limit", 3));
    }

    private static InventoryItem CreateItem(string id, string name)
    {
        var item = DataAsset.Create<InventoryItem>(id);
        item.Name = name;
        return item;
    }

    private static CurrencyCostStoreItem CreateOffer(string id, string price)
    {
        var item = DataAsset.Create<CurrencyCostStoreItem>(id);
        item.Price = new StoreItemCurrencyPrice { PriceString = price };
        return item;
    }

    /// <summary>
    /// Fails with an exception if the offer is missing or of another class, so a wrong ID does not
    /// pass unnoticed.
    /// </summary>
    private StoreItemCurrencyPrice PriceOf(string id) => catalogue.Store.Get<CurrencyCostStoreItem>(id)!.Price!;

    /// <summary>
    /// Writes each item's ID and serialized fields in order, so an item added, moved or changed
    /// alters the text.
    /// </summary>
    private string Describe() =>
        string.Join('\n', catalogue.Store.Concat<IItem>(catalogue.Inventory).Select(item => $"{item.ID}: {JsonRecord.Write(item)}"));

    /// <summary>
    /// Asks the service directly, past the fetcher and whatever it has stored.
    /// </summary>
    private string FetchKeys() => test.Await(test.World.Http.GetStringAsync(Settings.KeysAddress));

    private void Publish(string keys) => File.WriteAllText(Path.Combine(folder, RemoteConfigService.KeysFile), keys);

    /// <summary>
    /// Each fetcher gets a new BackendRemoteConfig but shares the backend, manager and constants,
    /// so a second call in one test acts like a restart with the same listeners.
    /// </summary>
    private RemoteConfigFetcher CreateFetcher() =>
        new(new BackendRemoteConfig(Settings), backend, manager, constants, NotificationCenter.DefaultCenter);

    private sealed class Catalogue : EngineAppConfiguration
    {
        /// <summary>
        /// Kept out of serialization because it is the test's own record and no part of the
        /// configuration.
        /// </summary>
        [NotSerialized]
        public List<object> Injected { get; } = [];
    }

    /// <summary>
    /// The inner task is not completed by anyone, so a request ends just when its cancellation
    /// token fires. That makes the client's own time limit the thing under test.
    /// </summary>
    private sealed class SilentServer : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(cancellationToken);
    }

    private sealed class Listener : IConfigOverrideHandler
    {
        public JsonMap? Last { get; private set; }

        public bool ReportCachedConfig => true;

        public void HandleConfigOverrideCompleted(JsonMap otherConfig) => Last = otherConfig;
    }
}
