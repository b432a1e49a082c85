using Engine.Assets;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using PDLX.Screens;
using PDLX.Services;
using PDLX.Session;
using PDLX.Startup;
using PDLX.StateMachine.Race;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play;

/// <summary>
/// Races without a window and as players do: the handle is pressed, pulled back and let go, and taps shift. One race follows
/// another in the same world.
/// </summary>
public sealed class HeadlessRace
{
    private const string BareScene = "Tracks/Bare";
    private const string Rain = "Weather/Rain";
    private const double LongestRaceSeconds = 120.0;

    private readonly World world;
    private readonly Action runFrame;
    private readonly RaceStateMachine flow;
    private readonly RaceTrack track;
    private readonly string scene;

    /// <param name="runFrame">Lets the world run for one frame.</param>
    /// <param name="scene">Where to race; a strip without anything to look at unless given.</param>
    public HeadlessRace(World world, Action runFrame, string scene = BareScene)
    {
        (this.world, this.runFrame, this.scene, Finger) = (world, runFrame, scene, new Finger(world));
        world.Scenes.Register(BareScene, BareTrack.Build);
        world.Content.RegisterTemplate(Rain, BareTrack.BuildRain);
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

        new AppInstaller().Install(Services);
        CreateCatalogue().Install(Services);
        Services.Resolve<GameplayConfigurationConstantsManager>().Initialize<GameplayConfigurationConstants>();
        Services.Inject(ScreenList.CreatePrefabInitializer());
        Services.Resolve<SceneLoadInjector>().Enabled = true;
        Services.Resolve<InputService>().Initialize();
        Services.Resolve<SessionLicense>().Complete();
        flow = Services.Resolve<RaceStateMachine>();
        Hub = Services.Resolve<RaceControlService>();
        Hub.RaceOver += (result, _, _) => Results.Add(result);
        Hub.SecondPlaceFinished += SecondPlaces.Add;
    }

    public Container Services { get; } = new();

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
        var garage = Services.Resolve<SessionGarage>();
        garage.Select(
            Services
                .Resolve<AppConfiguration>()
                .Inventory.GetItems<VehicleBody>()
                .First(body => body.VehicleConfiguration!.PerformanceGroup == group)
        );
        Services.Resolve<IRaceResults>().SetNextRaceEvent(raceEvent);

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
                throw new TimeoutException($"The race hangs in {flow.CurrentState?.Name}, {Race.CurrentRaceState}.");
            driver?.Act(Race, Finger);
        }
    }

    private void RunFrame()
    {
        Finger.Touch();
        flow.Update();
        runFrame();
    }

    /// <summary>The game's own, with cars that cannot be seen.</summary>
    private AppConfiguration CreateCatalogue()
    {
        const string car = "Cars/Bare";
        world.Content.RegisterTemplate(car, static () => TrialStrip.BuildCar().SceneObject);
        var configuration = CatalogueLoader.Load();
        foreach (var body in configuration.Inventory.GetItems<VehicleBody>())
            body.VehiclePrefab = car;
        return configuration;
    }
}
