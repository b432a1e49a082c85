/*
 * Builds a race in the loaded scene and answers questions about the current race from the results
 * manager's event and progress. SetupRaceAsync wraps BuildAsync with the two ways to cancel.
 * BuildAsync creates the UI and the RacingGameManager, adds weather and sun, reveals the scene,
 * starts the intro and then waits for both cars. Only when the cars succeed does Describe hand the
 * race to analytics, the UI, the post-play screens and the replay recorder.
 */
using Engine.Assets;
using Engine.Json;
using Engine.Rendering;
using Lattix.DependencyInjection;
using Lattix.Util.Net.Services;
using PDLX.Analytics;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.Sounds;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;
using PDLX.Teams;
using Result = PDLX.Gameplay.Race.RaceSetupOpponentService.Result;

namespace PDLX.Gameplay.Race;

/// <summary>Sets up the next race in its scene, and describes it to the other services.</summary>
public sealed class RaceSetupService(
    IInstantiator instantiator,
    AppConfiguration configuration,
    PrefabLocator prefabs,
    InputService input,
    RaceSetupOpponentService opponents,
    GarageModel garage,
    RaceResultsManager results,
    PostPlayUIModel postPlay,
    Func<RaceEventWatcher> createAnalyticsWatcher,
    AsyncReplayRecorder recorder,
    PlayerManager player,
    TeamService teams,
    IAuthService account
)
{
    private const string GuildLogo = "logo";

    /// <summary>Null unless a race is being set up.</summary>
    private CancellationTokenSource? manualCancellation;

    /// <summary>The scene can be seen now; the cars may still be on their way.</summary>
    public event Action? ReadyToReveal;

    /// <summary>
    /// A licence event takes precedence over the last normal event. Track, weather, sun and scene
    /// all derive from this property, so they change as soon as the results manager moves on.
    /// </summary>
    public AbstractRaceEvent? RaceEvent => results.IsRacingLicenseEvent ? results.CurrentLicenseEvent : results.LastRaceEvent;

    /// <summary>The current race of the event.</summary>
    public RaceSetupData? RaceSetup => RaceEvent?.GetCurrentRaceSetup(results.CurrentMultiRaceProgress);

    public RaceTrack? Track => RaceSetup?.Track;

    /// <summary>The sun's height in degrees.</summary>
    public float Altitude => RaceSetup?.Altitude ?? 0f;

    /// <summary>The sun's direction in degrees.</summary>
    public float Azimuth => RaceSetup?.Azimuth ?? 0f;

    public RaceTrackCondition WeatherCondition => RaceSetup?.WeatherCondition ?? RaceTrackCondition.Clear;

    /// <summary>
    /// Null without an event, a current race or a track, since each step of the chain passes null
    /// on.
    /// </summary>
    public AssetReference? SceneToLoad => Track?.Scene;

    /// <summary>No race of the event is left, or none that could still decide it.</summary>
    public bool IsRaceEventComplete =>
        RaceEvent is not { } raceEvent
        || results.CurrentMultiRaceProgress is not { } progress
        || raceEvent.IsSeriesComplete(progress)
        || raceEvent.HasWonSeries(progress)
        || !raceEvent.CanStillWinSeries(progress);

    /// <param name="cancellation">Cancels the task; only <see cref="ManualCancelSetup"/> gives the result Canceled.</param>
    public async Task<Result> SetupRaceAsync(CancellationToken cancellation)
    {
        using var manual = manualCancellation = new CancellationTokenSource();
        // The build watches one token that fires for either source; the separate sources are kept
        // so that the catch below can tell which one it was.
        using var either = CancellationTokenSource.CreateLinkedTokenSource(cancellation, manual.Token);
        try
        {
            // Awaited here, not returned as a task, so that both sources outlive the build and the
            // catch sees its exception. If both sources were cancelled, the caller's cancellation
            // wins and the exception goes on.
            return await BuildAsync(either.Token);
        }
        catch (OperationCanceledException) when (manual.IsCancellationRequested && !cancellation.IsCancellationRequested)
        {
            return Result.Canceled;
        }
        finally
        {
            // This runs before the using declarations dispose of the source, so ManualCancelSetup
            // cannot reach a disposed one. After this it does nothing.
            manualCancellation = null;
        }
    }

    /// <summary>Called when the player stops waiting for an opponent.</summary>
    public void ManualCancelSetup() => manualCancellation?.Cancel();

    /// <summary>Moves a series on to its next race without recording a result.</summary>
    public void IncrementSeriesIndex() => results.CurrentMultiRaceProgress?.CurrentRaceIndex += 1;

    private async Task<Result> BuildAsync(CancellationToken cancellation)
    {
        var raceEvent = RaceEvent ?? throw new InvalidOperationException("There is no event to race.");
        // The race scene must be loaded before set-up starts, because everything below is attached
        // to its components.
        var components = World.Current.Scenes.Find<RacingGameComponents>() ?? throw new InvalidOperationException("This is no race scene.");
        var gameUI =
            instantiator.Instantiate(prefabs.GameUIPrefab, components.SceneObject)?.GetComponentInChildren<RacingGameUI>()
            ?? throw new InvalidOperationException("There is nothing to show over a race.");
        var race = instantiator.AddComponent<RacingGameManager>(components.SceneObject);
        // The UI gets the race before the race is initialised, so a listener it attaches is in
        // time for the Initialized event that race.Initialize raises at its end.
        gameUI.Initialize(race);
        race.Initialize(components, garage.VehicleSelection, raceEvent);
        World.Current.Scenes.Find<RacingAudioManager>()!.Initialize(race);

        // Weather and sun come before the reveal, so the scene is not first seen in the wrong
        // light. Both need race.Initialize to have run, since the race finds the sun through its
        // components.
        var conditions = await SetupTrackConditionsAsync(race, components, cancellation);
        Log.D("setup: track conditions ready");
        race.SetSunPosition(Altitude, Azimuth);
        ReadyToReveal?.Invoke();
        // The intro covers the loading of the cars. It may end first; the race then remembers that
        // until StartRace is called.
        components.IntroSequenceSelector.BeginIntro();
        Log.D("setup: intro begun, awaiting vehicles");

        var result = await WaitForVehiclesAsync(race, gameUI, cancellation);
        Log.D("setup: vehicles initialized");
        // A cancellation that arrives just as the cars are done still ends the set-up, before
        // anything is handed to the other services.
        cancellation.ThrowIfCancellationRequested();
        // After a timeout or failure there are no cars to describe, and the caller only gets the
        // result. A race without weather is recorded with weight 0.
        if (result == Result.Success)
            Describe(race, raceEvent, gameUI, components, conditions?.Weight ?? 0f);
        return result;
    }

    /// <returns>Null for a race without weather.</returns>
    private async Task<TrackConditionData?> SetupTrackConditionsAsync(
        RacingGameManager race,
        RacingGameComponents components,
        CancellationToken cancellation
    )
    {
        // Takes the first entry for the current weather. With no track, no matching entry or no
        // valid prefab, the scene stays as it is.
        var entry = Track?.TrackConditions.FirstOrDefault(condition => condition.Condition == WeatherCondition);
        if (entry?.Prefab is not { IsValid: true })
            return null;

        var made = await instantiator.InstantiateAsync(entry.Prefab, components.WorldRoot.SceneObject, cancellation);
        // Checked before the object is examined, so a cancelled load that gave nothing counts as a
        // cancellation and not as a broken prefab.
        cancellation.ThrowIfCancellationRequested();
        var container =
            made?.GetComponentInChildren<TrackConditionContainer>()
            ?? throw new InvalidOperationException($"'{entry.Prefab}' is no weather.");
        race.SetTrackConditions(container);
        // The weight is set after the container has been handed to the race. The entry is returned
        // because the replay recorder needs the same weight later.
        container.SetWeight(entry.Weight);
        return entry;
    }

    /// <summary>Shows the loading indicator after a delay, or at the first press.</summary>
    private async Task<Result> WaitForVehiclesAsync(RacingGameManager race, RacingGameUI gameUI, CancellationToken cancellation)
    {
        // Ends the delayed indicator in two cases: when the set-up is cancelled, and when the wait
        // below is over.
        using var waiting = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        input.Touch += gameUI.ShowLoadingIndicator;
        try
        {
            // Without a configured delay above 0 only a touch shows the indicator. With a delay of
            // 3 seconds and cars ready after 2, it does not appear by itself, but a touch after 1
            // second still brings it up.
            if (configuration.AsyncMultiplayerConfig is { SearchMessageDelaySeconds: > 0f and var delay })
                AsyncUtil.FireAndForget(AutoShowLoadingIndicatorAfterDelayAsync(gameUI, delay, waiting.Token));
            return await race.InitializeVehiclesAsync(gameUI.SetDownloadingAssetsLoadingMessage, cancellation);
        }
        finally
        {
            // Runs on success, failure and cancellation alike; otherwise later touches during the
            // race would bring the indicator back.
            input.Touch -= gameUI.ShowLoadingIndicator;
            // Disposing of the source would not cancel its token, so the pending delay has to be
            // cancelled explicitly.
            waiting.Cancel();
        }
    }

    private static async Task AutoShowLoadingIndicatorAfterDelayAsync(
        RacingGameUI gameUI,
        float delaySeconds,
        CancellationToken cancellation
    )
    {
        // The delay runs on the world's clock. SuppressThrowing lets a cancelled delay end without
        // an exception, which is why the token is checked afterwards. ContinueOnCapturedContext
        // must be named too, or the UI would be called outside the captured context.
        await Task.Delay(TimeSpan.FromSeconds(delaySeconds), World.Time, cancellation)
            .ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
        if (!cancellation.IsCancellationRequested && gameUI.IsAlive())
            gameUI.ShowLoadingIndicator();
    }

    private void Describe(
        RacingGameManager race,
        AbstractRaceEvent raceEvent,
        RacingGameUI gameUI,
        RacingGameComponents components,
        float weatherWeight
    )
    {
        // Present here, because Success means that the player's car has finished its set-up. The
        // opponent's car can still be null.
        var car = race.PlayerHumanCar!;
        MoveToPlayerCarLayer(car);
        MoveToPlayerCarLayer(race.PlayerAICar);
        // -1 tells the watcher that there is no target win rate, as in a race without an opponent.
        createAnalyticsWatcher().InitializeForRace(raceEvent, race, opponents.LastFinalTargetWinRate ?? -1f);
        gameUI.SetVehicle(car, race.HumanInputController, race.PlayerAICar, RaceSetup!.OpponentModifier);
        postPlay.Initialize(race, components);
        instantiator.Instantiate(prefabs.Find(PostPlayTemplate.Address), components.SceneObject);
        recorder.Initialize(garage.VehicleSelection, garage.GetSelectedParts(), car);
        // Takes the values the scene was built with, so a replay can be shown under the same
        // conditions.
        recorder.SetTrackData(Track!.ID, WeatherCondition, weatherWeight, Altitude, Azimuth);
        recorder.SetPlayerData(
            player.PlayerName,
            account.UserId,
            JsonRecord.Write(player.AvatarSelection),
            player.Level,
            rank: 0,
            teams.TeamName,
            GuildLogo
        );
        // Not awaited: the opponent's data may reach the recorder after the set-up has reported
        // success.
        opponents.SetReplayRecorderOpponentData();
    }

    private static void MoveToPlayerCarLayer(AbstractCarController? car)
    {
        // Inactive renderers are included, so parts that are switched on later are on the layer
        // too. Renderers added after this call are not. Without a car the loop is empty.
        foreach (var renderer in car?.SceneObject.GetComponentsInChildren<MeshRenderer>(includeInactive: true) ?? [])
            renderer.SceneObject.Layer = SceneLayers.PlayerCar;
    }
}
