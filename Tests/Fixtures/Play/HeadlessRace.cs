using Engine.Assets;
using Engine.Injection;
using Engine.Platform;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Startup;
using PDLX.Content;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.StateMachine.Race;
using Tests.Play.Network;
using Tools.Trials;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play;

/// <summary>
/// Races without a window and as players do: the handle is pressed, pulled back and let go, and taps shift. One race follows
/// another in the same world. The game starts as the program starts it, but stops short of its menu.
/// </summary>
public sealed class HeadlessRace
{
    private const string BareScene = "Tracks/Bare";
    private const string EmptyScene = "Empty";
    private const string BareCar = "Cars/Bare";
    private const string Rain = "Weather/BareRain";
    private const double LongestRaceSeconds = 120.0;

    private readonly World world;
    private readonly RaceStateMachine flow;
    private readonly RaceTrack track;
    private readonly string scene;

    /// <param name="runFrame">Lets the world run for one frame.</param>
    /// <param name="scene">Where to race; a strip without anything to look at unless given.</param>
    /// <param name="hasRealCars">Races the cars of the game, which take longer to build than bare ones.</param>
    public HeadlessRace(World world, Action runFrame, string scene = BareScene, bool hasRealCars = false)
    {
        (this.world, Frame, this.scene, Finger) = (world, runFrame, scene, new Finger(world));
        track = DataAsset.Create<RaceTrack>("bare");
        track.TrackConditions =
        [
            new()
            {
                Condition = RaceTrackCondition.Rainy,
                Prefab = Rain,
                Weight = 0.7f,
            },
        ];

        Services = StartGame();
        if (!hasRealCars)
            UseBareCars();
        var license = Services.Resolve<PDLX.SaveData.GameData>().License;
        license.AnimatedEventCount = license.CompletedEventCount = Services.Resolve<LicenseManager>().LicenseEventCount;
        Services.Resolve<PDLXSaveManager>().EnsureUserExists();
        flow = Services.Resolve<RaceStateMachine>();
        Hub = Services.Resolve<RaceControlService>();
        Hub.RaceOver += (result, _, _) => Results.Add(result);
        Hub.SecondPlaceFinished += SecondPlaces.Add;
    }

    /// <summary>Those of the current save game, whose player has the licence.</summary>
    public Container Services { get; }

    /// <summary>Lets the world run for one frame.</summary>
    public Action Frame { get; set; }

    public RaceControlService Hub { get; }

    /// <summary>The player's.</summary>
    public Finger Finger { get; }

    /// <summary>What the referee said of each race so far.</summary>
    public List<RaceResult> Results { get; } = [];

    /// <summary>The second finish of each race so far.</summary>
    public List<float> SecondPlaces { get; } = [];

    /// <summary>The referee of the present race.</summary>
    public RacingGameManager Race { get; private set; } = null!;

    public GameplayConfigurationConstants Constants =>
        (GameplayConfigurationConstants)Services.Resolve<GameplayConfigurationConstantsManager>().Constants;

    public bool IsOver => flow.CurrentState is RacingResultsState;

    /// <summary>Builds the race. It stands at the intro then.</summary>
    /// <param name="change">Makes the event another one than a single race in clear weather.</param>
    public void Begin(
        RaceEventOpponentModifier opponent,
        PerformanceGroup group = PerformanceGroup.Street,
        Action<RaceEvent>? change = null
    )
    {
        StartSetup(opponent, group, change);
        Run(() => flow.CurrentState is not RaceSetupState);
    }

    /// <summary>Begins to build the race.</summary>
    public void StartSetup(
        RaceEventOpponentModifier opponent,
        PerformanceGroup group = PerformanceGroup.Street,
        Action<RaceEvent>? change = null
    )
    {
        var raceEvent = DataAsset.Create<RaceEvent>("event");
        raceEvent.RaceSetup.Add(new RaceSetupData { Track = track, OpponentModifier = opponent });
        change?.Invoke(raceEvent);
        SelectCar(group);
        var results = Services.Resolve<RaceResultsManager>();
        if (Services.Resolve<LicenseManager>().AllEvents.Contains(raceEvent))
            results.SetNextLicenseEvent(raceEvent);
        else
            results.SetNextRaceEvent(raceEvent);

        var opponents = Services.Resolve<RaceSetupOpponentService>();
        opponents.ClearOpponent();
        opponents.StartReadyingOpponentForRace(raceEvent);
        flow.Cleanup();
        Services.Resolve<MessageQueueManager>().WipeGameMessages();
        world.Scenes.Load(scene);
        flow.Initialize();
        Race = world.Scenes.Find<RacingGameManager>()!;
    }

    /// <summary>Lets somebody drive until the results show.</summary>
    public void Drive(IHeadlessDriver driver) => Run(() => IsOver, driver);

    /// <summary>Runs frames until the condition holds.</summary>
    public void Run(Func<bool> isMet, IHeadlessDriver? driver = null)
    {
        for (var end = world.Clock.UnscaledTime + LongestRaceSeconds; !isMet(); RunFrame())
        {
            if (world.Clock.UnscaledTime > end)
                throw new TimeoutException($"The race hangs in {flow?.CurrentState?.Name}, {Race?.CurrentRaceState}.");
            driver?.Act(Race, Finger);
        }
    }

    private void RunFrame()
    {
        Finger.Touch();
        flow?.Update();
        Frame();
    }

    private Container StartGame()
    {
        var device = (HeadlessPlatform)world.Platform;
        device.ShippedAssetsPath = TestNetwork.SettingsFolder;
        var serverFolder = Directory.CreateDirectory(Path.Combine(device.TemporaryCachePath, "Server")).FullName;
        var server = TestNetwork.StartServer(serverFolder, device.Time);
        world.Http = new HttpClient(server.Handler);
        world.Quitting += server.Dispose;

        world.Scenes.Register(EmptyScene, static _ => { });
        GameLaunch.Start(world, EmptyScene);
        world.Scenes.Register(BareScene, BareTrack.Build);
        world.Content.RegisterTemplate(Rain, BareTrack.BuildRain);
        Run(() => world.Scenes.Active.Name == EmptyScene);
        return world.Scenes.Persistent.Find<InitializationScript>()!.RootContainer.Resolve<PDLXSaveManager>().CurrentSaveGame.Container;
    }

    /// <summary>Cars that cannot be seen cost no time to build.</summary>
    private void UseBareCars()
    {
        world.Content.RegisterTemplate(BareCar, static () => TrialStrip.BuildCar().SceneObject);
        foreach (var body in Services.Resolve<AppConfiguration>().Inventory.GetItems<VehicleBody>())
            body.VehiclePrefab = BareCar;
    }

    /// <summary>The first car of the group, in perfect repair.</summary>
    private void SelectCar(PerformanceGroup group)
    {
        var body = Services
            .Resolve<AppConfiguration>()
            .Inventory.GetItems<VehicleBody>()
            .First(body => body.VehicleConfiguration!.PerformanceGroup == group);
        var garage = Services.Resolve<GarageController>();
        if (garage.GetOwnedVehicleData(body) is null)
            Services.Resolve<InventoryManager>().AwardInGame(body.ID, 1);
        garage.SwitchToLoadoutWithVehicleBody(body);
        garage.RepairAllParts();
        garage.UpdateStats();
    }
}
