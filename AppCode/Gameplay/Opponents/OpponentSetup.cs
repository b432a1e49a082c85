/*
 * Holds one race's opponent from the search to the driven car. The constructor starts the search
 * as a shared task, which GetVehicleAsync and SetReplayRecorderOpponentDataAsync both await and
 * Game reads without waiting. GetVehicleAsync then chooses the car, loads its prefab and lets
 * AddDriver attach a car controller with matching input: playback for a valid recording, a scaled
 * run for a bot with a set time, the AI otherwise. The choice of car also sets BotTarget, so it
 * has to come before AddDriver. Cancel or Dispose gives up the search and makes a GetVehicleAsync
 * still under way throw.
 */
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Shared;
using static PDLX.AsyncMultiplayer.AsyncMultiplayerAPIService;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;
using Result = PDLX.Gameplay.Race.RaceSetupOpponentService.Result;

namespace PDLX.Gameplay.Opponents;

/// <summary>The opponent of one race. The search begins at once, while the scene still loads.</summary>
public sealed class OpponentSetup : IDisposable
{
    private readonly IInstantiator instantiator;
    private readonly GarageModel garage;
    private readonly AsyncReplayHandler replays;
    private readonly AsyncReplayRecorder recorder;
    private readonly AppConfiguration configuration;
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly RaceSetupData raceSetup;
    /// <summary>
    /// Belongs to the whole setup, unlike the token passed to GetVehicleAsync, which ends only that
    /// call and leaves the search running for others.
    /// </summary>
    private readonly CancellationTokenSource cancellation = new();
    private readonly double createdAt = World.Current.Clock.RealTimeSinceStart;
    /// <summary>
    /// Awaited from several places, which all get the same answer; the search runs once per setup.
    /// </summary>
    private readonly Task<OpponentSearch.Found> search;
    private VehicleSelectionData? vehicleSelection;

    public OpponentSetup(
        IInstantiator instantiator,
        GarageModel garage,
        AsyncReplayHandler replays,
        AsyncReplayRecorder recorder,
        AppConfiguration configuration,
        GameplayConfigurationConstantsManager constantsManager,
        Func<RaceSetupData, RaceEventColor?, OpponentSearch> createSearch,
        RaceSetupData raceSetup,
        RaceEventColor? raceColor
    )
    {
        this.instantiator = instantiator;
        this.garage = garage;
        this.replays = replays;
        this.recorder = recorder;
        this.configuration = configuration;
        this.constantsManager = constantsManager;
        this.raceSetup = raceSetup;
        Search = createSearch(raceSetup, raceColor);
        // Runs up to its first real wait inside this constructor. A failure in it is kept in the
        // task and thrown where the task is awaited.
        search = Search.GetReplayAsync(cancellation.Token);
    }

    public OpponentSearch Search { get; }

    public RaceEventOpponentModifier Modifier => raceSetup.OpponentModifier;

    /// <summary>
    /// Turns false after a failure as well, so it does not promise that Game is set.
    /// </summary>
    public bool IsSearching => !search.IsCompleted;

    /// <summary>Null while the search runs, and after one that was given up.</summary>
    public GetNextGameResult? Game => search.IsCompletedSuccessfully ? search.Result.Game : null;

    /// <summary>The bot chosen from the answer to the search; null for recorded opponents and until the car is chosen.</summary>
    public GameResultBotTarget? BotTarget { get; private set; }

    // What drives the opponent's car; null until there is one.

    public AbstractCarController? CarController { get; private set; }

    public Component? InputController { get; private set; }

    public float AgeSeconds => (float)(World.Current.Clock.RealTimeSinceStart - createdAt);

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)constantsManager.Constants;

    /// <param name="onReplayFetched">Called when it is known who the opponent is.</param>
    public async Task<(Result Result, AbstractCarController? Car)> GetVehicleAsync(
        RacingGameManager race,
        RacingGameComponents components,
        Action? onReplayFetched,
        CancellationToken callerCancellation
    )
    {
        var found = await search.WaitAsync(callerCancellation);
        // A search that was given up ends with an ordinary Failed result, so this check is what
        // makes cancellation throw instead of being returned as a failure.
        ThrowIfCancelled();
        if (found.Result != Result.Success)
            return (found.Result, null);

        // Comes before the car is chosen and loaded, so the caller can show the opponent's
        // identity while the prefab loads.
        onReplayFetched?.Invoke();
        var selection = GetVehicleSelection();
        var body = selection.VehicleBody!;
        Log.D($"setup: opponent vehicle instantiate begin ({body.ID})");
        var made =
            await instantiator.InstantiateAsync(body.VehiclePrefab, components.AIPlayerVehicleContainer.SceneObject, callerCancellation)
            ?? throw new OperationCanceledException("The race scene is gone.");
        Log.D($"setup: opponent vehicle instantiate end ({body.ID})");
        // Loading takes time, in which either token may have been cancelled; no driver is added
        // then.
        ThrowIfCancelled();

        (CarController, InputController) = AddDriver(made, selection, race, components);
        // Needs the CarController that AddDriver has just supplied.
        instantiator.AddComponent<BurnoutSequenceController>(made).Initialize(CarController, race);
        return (Result.Success, CarController);

        void ThrowIfCancelled()
        {
            callerCancellation.ThrowIfCancellationRequested();
            cancellation.Token.ThrowIfCancellationRequested();
        }
    }

    /// <summary>The opponent's car, which is chosen at the first call.</summary>
    public VehicleSelectionData GetVehicleSelection() => vehicleSelection ??= ChooseVehicle();

    /// <summary>A bot without a name gets a new random one at every call.</summary>
    public ReplayPlayerData GetPlayerData()
    {
        // A recording's driver comes first, then the data that came with a bot, and an invented
        // player last.
        if (Game?.Replay is { } replay)
            return replays.GetPlayerData(replay);

        return Game?.BotPlayerData
            ?? new ReplayPlayerData
            {
                Name = $"Player {SeededRandom.Shared.Next(100000, 1000000)}",
                Level = SeededRandom.Shared.Next(1, 100),
            };
    }

    /// <summary>Stores the opponent in the player's own recording.</summary>
    public async Task SetReplayRecorderOpponentDataAsync()
    {
        var game = (await search).Game;
        // After a cancellation the recorder is left untouched. A bot is stored with a null replay,
        // and after a timeout both values are null.
        if (!cancellation.IsCancellationRequested)
            recorder.SetOpponentData(game?.Replay, game?.GameId);
    }

    /// <summary>Describes the opponent and how it was chosen, for the developer console.</summary>
    public string GetDebugString() => new OpponentReport(this, replays).Write();

    /// <summary>Gives up the search.</summary>
    public void Cancel() => cancellation.Cancel();

    /// <summary>
    /// Cancels but does not dispose the token source: a GetVehicleAsync still under way reads its
    /// Token again, which would throw on a disposed source.
    /// </summary>
    public void Dispose() => Cancel();

    /// <summary>
    /// Must not run before the search has ended. Game would still be null, so a bot's car would be
    /// picked, and GetVehicleSelection would keep it even if a recording arrived later.
    /// </summary>
    private VehicleSelectionData ChooseVehicle()
    {
        if (Game?.Replay is { } replay)
            return replays.GetVehicleSelection(replay);

        var catalogue = configuration.Inventory;
        // Kept for AddDriver, which takes the target time from it. A recording returns above and
        // leaves it null.
        BotTarget ??= BotGarage.ChooseTarget(Game?.BotTargets, raceSetup.Track, configuration.RaceTracks);
        var playerGroup = garage.VehicleSelection.VehicleBody?.VehicleConfiguration?.PerformanceGroup;
        // The player's performance group is passed along for the choice, and is null when no car
        // is selected.
        var body =
            BotGarage.SelectBotVehicleBody(BotTarget, catalogue.GetItems<VehicleBody>(), playerGroup)
            ?? throw new InvalidOperationException("There is no car for the opponent.");
        return BotGarage.Equip(body, catalogue.GetItems<VehiclePart>());
    }

    /// <summary>
    /// In each case the car controller is added and initialized before the input controller,
    /// because ReplayInputController and ScaledBotInputController look for it on the same object
    /// and throw if it is missing.
    /// </summary>
    private (AbstractCarController Car, Component Input) AddDriver(
        SceneObject made,
        VehicleSelectionData selection,
        RacingGameManager race,
        RacingGameComponents components
    )
    {
        var vehicle = made.GetComponentInChildren<AbstractVehicleComponents>()!;
        if (replays.IsValidReplay(Game?.Replay))
        {
            var replay = Game.Replay;
            var recordedCar = instantiator.AddComponent<ReplayCarController>(made);
            recordedCar.Initialize(vehicle, selection, race, Constants);
            var playback = instantiator.AddComponent<ReplayInputController>(made);
            playback.Initialize(race, replay);
            Log.D(
                $"opponent replay timing: (id:{Game.GameId}, recordedRT:{replays.GetReactionTime(replay):F3}, "
                    + $"launchToFinish:{replays.GetLaunchToFinishTime(replay):F3}, launchRelGreen:{replays.GetLaunchTimeRelativeToGreen(replay):F3})"
            );
            return (recordedCar, playback);
        }

        // Logged, not fatal. The recorded car has been chosen already and BotTarget is null, so
        // the race goes on with the AI driving that car.
        if (Game?.Replay is not null)
            Log.E($"invalid replay: {Game.GameId}");

        // A target time of 0 means that no time is set, and falls through to the AI driver.
        if (BotTarget is { TargetTime: > 0f and var seconds })
        {
            var timedCar = instantiator.AddComponent<TimedCarController>(made);
            timedCar.Initialize(vehicle, selection, race, Constants);
            var pace = instantiator.AddComponent<ScaledBotInputController>(made);
            pace.Initialize(race, components, seconds);
            return (timedCar, pace);
        }

        var drivenCar = instantiator.AddComponent<PlayerCarController>(made);
        drivenCar.Initialize(vehicle, selection, race, Constants);
        var driver = instantiator.AddComponent<AIInputController>(made);
        driver.Initialize(race);
        return (drivenCar, driver);
    }
}
