using Engine.Injection;
using Engine.Input;
using Engine.Platform;
using Engine.Preferences;
using Lattix.Consent;
using Lattix.MessageQueue;
using Lattix.Startup;
using Microsoft.Extensions.Time.Testing;
using PDLX.Content;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.Menu.Home;
using PDLX.Menu.Loading;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Startup;
using PDLX.StateMachine;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.MainMenu;
using PDLX.StateMachine.Race;
using PDLX.Tips;
using Tests.Play.Network;

namespace Tests.Play;

/// <summary>The whole game on one device, started as the program starts it, without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    private const double DialogSeconds = 0.4;

    private readonly FakeTimeProvider clock;
    private TestWorld? running;

    /// <summary>A device with a server of its own. Change <see cref="Device"/> and <see cref="Preferences"/>, then launch.</summary>
    public HeadlessGame()
        : this(new TestNetwork()) { }

    /// <summary>A device of a <see cref="TestNetwork"/>.</summary>
    public HeadlessGame(FakeTimeProvider clock, HttpMessageHandler server, string deviceName)
    {
        this.clock = clock;
        Connection = new TestConnection(server);
        Device = new HeadlessPlatform
        {
            Time = clock,
            DeviceName = deviceName,
            ShippedAssetsPath = TestNetwork.SettingsFolder,
        };
        Preferences = OpenPreferences();
        LaunchesIntoFirstRace(false);

        // Tests of the consent form delete this answer.
        Preferences.Set(LocalConsentPlatform.ChoicePreference, (int)ConsentChoice.Granted);
    }

    private HeadlessGame(TestNetwork network)
        : this(network.Clock, network.Handler, "Device") => OwnNetwork = network;

    /// <summary>Raised with the new world of every launch, before its first frame.</summary>
    public event Action<TestWorld>? Opened;

    public HeadlessPlatform Device { get; }

    public PreferenceStore Preferences { get; private set; }

    public TestConnection Connection { get; }

    /// <summary>Null for a device that shares its server with others.</summary>
    public TestNetwork? OwnNetwork { get; }

    /// <summary>The running world; every launch has a new one.</summary>
    public TestWorld Test => running ?? throw new InvalidOperationException("The game is closed.");

    public UiDriver Player => new(Test);

    /// <summary>The state of the save game's machine: which scene is shown or loading.</summary>
    public IState? State => Resolve<GameRunningState>().SubStateMachine?.CurrentState;

    public PDLX.SaveData.GameData Data => Resolve<PDLX.SaveData.GameData>();

    private bool IsUncovered => Resolve<LoadingScreenLocator>().Current is not { SceneObject.IsActive: true };

    private Container Root => Test.World.Scenes.Persistent.Find<InitializationScript>()!.RootContainer;

    /// <summary>A new player on the home page, or in the given scene.</summary>
    public static HeadlessGame Start(string? scene = null) => Create(game => game.Launch(scene));

    /// <inheritdoc cref="LaunchLicensed"/>
    public static HeadlessGame StartLicensed(Action<HeadlessGame>? arrange = null) => Create(game => game.LaunchLicensed(arrange));

    /// <summary>
    /// Runs the first steps of a test on a new device. If they fail, shutting it down reports the errors that the game has logged.
    /// </summary>
    public static HeadlessGame Create(Action<HeadlessGame> begin)
    {
        var game = new HeadlessGame();
        try
        {
            begin(game);
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>A service of the current save game or of the app.</summary>
    public T Resolve<T>()
        where T : class =>
        (Root.Resolve<PDLXSaveManager>() is { HasCurrentSaveGame: true } saves ? saves.CurrentSaveGame.Container : Root).Resolve<T>();

    /// <summary>Chooses between the two roads of a first launch; the home page unless this is called.</summary>
    public void LaunchesIntoFirstRace(bool isDirect) =>
        Preferences.Set(FirstLaunchBucketing.GetPreferenceKey(StartupRouteService.FirstLicenseEventBucketTestId), isDirect ? 1f : 0f);

    /// <summary>Opens the game and returns before its first frame.</summary>
    public void Open(string? scene = null)
    {
        running = new TestWorld(
            Device,
            Preferences,
            world =>
            {
                world.Http = new HttpClient(Connection, disposeHandler: false);
                GameLaunch.Start(world, scene);
            }
        );
        Opened?.Invoke(running);
    }

    /// <summary>Opens the game and runs it until the player sees the home page or the first race.</summary>
    /// <param name="scene">A scene to open in place of the game.</param>
    public void Launch(string? scene = null)
    {
        Open(scene);
        Test.AdvanceUntil(() => Test.World.Scenes.Active.Name == scene || (scene is null && HasStarted()), "the start of the game");
        if (scene is null)
            WaitFor<SubStateMachineState>();
        Test.AdvanceFrames(1);
    }

    /// <summary>A player who has earned the licence and read every tip, on a home page that has nothing more to present.</summary>
    /// <param name="arrange">Changes the save game or the catalogue before the menu loads.</param>
    public void LaunchLicensed(Action<HeadlessGame>? arrange = null)
    {
        Open();
        WaitForSaveGame();
        Data.License.AnimatedEventCount = Data.License.CompletedEventCount = Resolve<LicenseManager>().LicenseEventCount;
        Resolve<MissionsModel>().ReinitializeSeason();
        Resolve<TipsService>().MarkAllSeen();
        arrange?.Invoke(this);
        Resolve<MissionsModel>().ReinitializeSeason();
        SettleAtHome();
    }

    /// <summary>Runs an opened game until its save is loaded; nothing has been downloaded or shown yet.</summary>
    public void WaitForSaveGame() => Test.AdvanceUntil(HasStarted, "the start of the game");

    /// <summary>Runs until the game is in a state, such as <see cref="MainMenuState"/>, and the loading screen has gone.</summary>
    public void WaitFor<TState>()
        where TState : IState => Test.AdvanceUntil(() => State is TState && IsUncovered, typeof(TState).Name);

    /// <summary>Runs until the home page has finished its start-up steps, and closes with Escape whatever dialog they show.</summary>
    public void SettleAtHome()
    {
        WaitFor<MainMenuState>();
        var home = Test.World.Scenes.Find<HomePage>()!;
        SettleDialogs(() => home.HasFinishedStartup && Resolve<FocusManager>().CurrentFocus is AppStateMachine);
    }

    /// <summary>Closes queued dialogs with Escape until none is left and the condition holds.</summary>
    public void SettleDialogs(Func<bool>? isSettled = null)
    {
        var messages = Resolve<MessageQueueManager>();
        Test.AdvanceUntil(
            () =>
            {
                if (messages.CurrentMessage is null)
                    return isSettled?.Invoke() ?? true;

                // A dialog takes a moment to come and to go.
                Test.Advance(DialogSeconds);
                if (messages.CurrentMessage is not null)
                    Player.PressKey(Key.Escape);
                Test.Advance(DialogSeconds);
                return false;
            },
            "the last dialog"
        );
    }

    /// <summary>Drives the race that is loading or running until it is decided and its results begin; tips are closed.</summary>
    public void Drive(IHeadlessDriver? driver = null)
    {
        WaitFor<RaceState>();
        var race = Resolve<RaceStateMachine>();
        var hands = new GameDriver(Test.World, driver);
        Test.AdvanceUntil(
            () =>
            {
                if (race.CurrentState is RacingResultsState)
                    return true;
                if (Resolve<MessageQueueManager>().CurrentMessage is not null)
                    SettleDialogs();
                hands.Act();
                return false;
            },
            "the end of the race"
        );
    }

    /// <summary>Starts a plain race from the home page, and drives until the second gear is in.</summary>
    public void DriveToSecondGear()
    {
        Resolve<RaceResultsManager>().SetNextRaceEvent(Resolve<AppConfiguration>().RaceEvents.Get("TestAndTune")!);
        Resolve<HomePageState>().StartingRace();
        var hands = new GameDriver(Test.World);
        Test.AdvanceUntil(
            () =>
            {
                hands.Act();
                return hands.Race is { PlayerHumanCar.CurrentGear: 2 };
            },
            "the second gear"
        );
    }

    /// <summary>Makes this the device that code outside components works for, where a test has several.</summary>
    public void Enter() => running?.World.Enter();

    /// <summary>Closes the window. Files and preferences stay.</summary>
    public void Close()
    {
        if (running is not { } closing)
            return;

        running = null;
        GameLaunch.Stop(closing.World);
        Workers.WaitUntilIdle();
        closing.Dispose();
    }

    /// <summary>Closes the game, lets time pass and launches it again.</summary>
    public void Restart(TimeSpan closedFor = default, bool reboots = false)
    {
        Close();
        clock.Advance(closedFor);
        if (reboots)
            Device.MillisecondsSinceBoot = 0;
        Launch();
    }

    /// <summary>Launches the game on the files as they are now: nothing that closing would save or send survives.</summary>
    public void KillAndRelaunch()
    {
        Workers.WaitUntilIdle();
        var files = ListFiles().ToDictionary(static path => path, File.ReadAllBytes);
        Connection.IsOnline = false;
        Test.ExpectError("offline");
        Close();
        Connection.IsOnline = true;

        Array.ForEach(ListFiles(), File.Delete);
        foreach (var (path, bytes) in files)
            File.WriteAllBytes(path, bytes);
        Preferences = OpenPreferences();
        Launch();

        string[] ListFiles() => Directory.GetFiles(Device.PersistentDataPath, "*", SearchOption.AllDirectories);
    }

    public void Dispose()
    {
        using (OwnNetwork)
        using (Device)
            Close();
    }

    private FilePreferenceStore OpenPreferences() => new(Path.Combine(Device.PersistentDataPath, "preferences.json"));

    private bool HasStarted() =>
        Test.World.Scenes.Persistent.Find<InitializationScript>() is not null && Root.Resolve<AppStateMachine>().CurrentState is not null;
}
