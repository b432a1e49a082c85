/*
 * Prepares the race's managers and cars. Initialize must come first: it stores the components and
 * creates the camera, effects and lights managers that the other methods rely on.
 * SetTrackConditions and SetSunPosition then dress the scene, and InitializeVehiclesAsync loads
 * the player's and the opponent's car side by side. Admit puts the pair into the race only when
 * both loads have succeeded; otherwise everything built so far is removed.
 */
using Engine.Rendering;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Effects;
using PDLX.Gameplay.Haptics;
using PDLX.RaceEvents;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;

namespace PDLX.Gameplay.Race;

public sealed partial class RacingGameManager
{
    private VehicleSelectionData humanVehicleSelection = null!;
    private RacingTrackConditionManager? trackConditions;

    public void Initialize(RacingGameComponents components, VehicleSelectionData humanVehicleSelection, AbstractRaceEvent raceEvent)
    {
        RacingComponents = components;
        this.humanVehicleSelection = humanVehicleSelection;
        RaceEvent = raceEvent;
        RaceSetup = raceEvent.GetCurrentRaceSetup(RaceResults.CurrentMultiRaceProgress);
        // Attached before the intro begins, so its end is not missed. StartPreLaunchPullback
        // detaches it.
        components.CutsceneSignalReceiver.SignalReceived += HandleCutsceneSignal;

        CameraManager = DI.AddComponent<RacingGameCameraManager>(SceneObject);
        CameraManager.Initialize(this, components);
        CameraManager.UseStandardMotionBlur(Settings.IsPerformanceGraphicsEnabled);
        CameraManager.SetPreRaceBaseShake();

        LoadingEffectsManager = DI.AddComponent<RacingLoadingEffectsManager>(SceneObject);
        if (Settings.IsPerformanceGraphicsEnabled)
            SceneObject.AddComponent<SkyboxStaticFromCapture>();
        LoadingEffectsManager.Initialize(CameraManager, components);
        // Ended by Admit, so the loading effects last until both cars are in place.
        LoadingEffectsManager.BeginLoading();

        LightsManager = DI.AddComponent<RacingLightsManager>(SceneObject);
        LightsManager.Initialize(this, components);

        RaceControl.SetManager(this);
        if (!Constants.EnableTerrain)
        {
            foreach (var terrain in World.Scenes.FindAll<Terrain>())
                terrain.SceneObject.IsActive = false;
        }

        components.WorldRoot.SceneObject.IsActive = Constants.EnableWorld;
        // Raised last, when the managers above exist and listeners can use them.
        Initialized?.Invoke();
    }

    /// <summary>Builds both cars at once, in place of those that are there. On failure both are destroyed.</summary>
    /// <param name="onReplayFetched">Called when it is known who the opponent is.</param>
    public async Task<RaceSetupOpponentService.Result> InitializeVehiclesAsync(Action? onReplayFetched, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        RemoveCar(PlayerHumanCar);
        RemoveCar(PlayerAICar);
        (PlayerHumanCar, PlayerAICar) = (null, null);

        // Neither task is awaited here, so the two loads overlap. The player's car can be ready
        // long before the opponent is found.
        var player = InstantiateAndInitializePlayerCarAsync(cancellation);
        var opponent = Opponents.GetOpponentVehicleAsync(this, RacingComponents, onReplayFetched, cancellation);
        try
        {
            // WhenAll waits for both tasks even if one fails early, so no car can turn up after
            // the clean-up in the catch.
            await Task.WhenAll(player, opponent);
            // Throws into the catch below, so cars that loaded completely are removed as well.
            cancellation.ThrowIfCancellationRequested();
            var (result, car) = await opponent;
            if (result == RaceSetupOpponentService.Result.Success)
                Admit(car);
            else
                RemoveBoth();
            return result;
        }
        catch
        {
            RemoveBoth();
            throw;
        }

        void RemoveBoth()
        {
            // The property also covers a car whose set-up failed halfway, when the task has no
            // result to offer.
            RemoveCar(PlayerHumanCar);
            PlayerHumanCar = null;
            if (player.IsCompletedSuccessfully)
                player.Result.Destroy();
            // A task that failed or was cancelled has no result, and reading it would throw. The
            // car may be null even on success.
            if (opponent.IsCompletedSuccessfully)
                RemoveCar(opponent.Result.Car);
        }
    }

    public void SetTrackConditions(TrackConditionContainer container)
    {
        // Only one weather manager lives at a time. The last one is destroyed together with the
        // race.
        trackConditions?.Destroy();
        trackConditions = new RacingTrackConditionManager(this, container);
    }

    /// <summary>Degrees.</summary>
    public void SetSunPosition(float altitude, float azimuth)
    {
        // The scene's own sun comes first, then the first directional light found. With neither,
        // the call does nothing.
        var sun = RacingComponents.Sun.IsAlive()
            ? RacingComponents.Sun
            : World.Scenes.FindAll<Light>().FirstOrDefault(static light => light.Kind == LightKind.Directional)?.Transform;
        sun?.Rotation = Rotations.FromEulerDegrees(altitude, azimuth, 0f);
    }

    private static void RemoveCar(AbstractCarController? car) => car.OrNone()?.SceneObject.Destroy();

    private void Admit(AbstractCarController? opponent)
    {
        // Set only now, so code that asks for the opponent sees none while the loads are running.
        PlayerAICar = opponent;
        opponent?.FinishedRace += OnCarFinishedRace;
        // The cameras know both cars before listeners hear of the opponent, and the loading
        // effects end after that.
        CameraManager!.SetCars(PlayerHumanCar!, opponent);
        PlayerAICarReady?.Invoke(opponent);
        LoadingEffectsManager!.EndLoading();
    }

    private async Task<SceneObject> InstantiateAndInitializePlayerCarAsync(CancellationToken cancellation)
    {
        var body = humanVehicleSelection.VehicleBody!;
        Log.D($"setup: player vehicle instantiate begin ({body.ID})");
        // A missing object is treated as a cancellation, not as an error. SetupRaceAsync turns it
        // into Canceled only if the player had cancelled by hand.
        var made =
            await DI.InstantiateAsync(body.VehiclePrefab, RacingComponents.HumanPlayerVehicleContainer.SceneObject, cancellation)
            ?? throw new OperationCanceledException("The race scene is gone.");
        Log.D($"setup: player vehicle instantiate end ({body.ID})");

        // Stored before Initialize runs, so RemoveBoth can find the car if a later step throws.
        var car = PlayerHumanCar = DI.AddComponent<PlayerCarController>(made);
        car.Initialize(made.GetComponentInChildren<AbstractVehicleComponents>()!, humanVehicleSelection, this, Constants);
        DI.AddComponent<BurnoutSequenceController>(made).Initialize(car, this);
        // The setting is read once per car; changing it during the race has no effect on this one.
        if (Settings.VibrationEnabled)
            DI.AddComponent<RacingVibration>(made).Initialize(car);

        HumanInputController = DI.AddComponent<HumanInputController>(made);
        HumanInputController.Initialize();
        // The handler detaches itself at the first accepted pull, and ReturnToLine attaches it
        // again for the next try.
        HumanInputController.StartedPulling += OnPlayerStartedPulling;

        car.Shifted += CameraManager!.TriggerShiftShake;
        car.Launched += OnPlayerLaunched;
        // Both cars report to the same handler, but the opponent's is attached in Admit.
        car.FinishedRace += OnCarFinishedRace;
        car.FinishedRace += (_, _) => CameraManager.SetPostRaceBaseShake();
        // The opponent may still be loading at this point, so listeners must not expect it yet.
        PlayerHumanCarReady?.Invoke(car);
        return made;
    }
}
