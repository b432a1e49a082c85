/*
 * Loads the next race's scene through LoadSceneState while adding the player's car, progress
 * reports and the search for an opponent. Enter starts the car first and then the scene, which may
 * activate only when HasAllForScene agrees. The loaded scene leads to RaceState; an event without
 * a scene leads back to the menu.
 */
using Engine.Assets;
using Lattix.Util.Diagnostics;
using PDLX.Gameplay.Race;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Services;

namespace PDLX.StateMachine.Game;

/// <summary>Loads the scene of the next race and the player's car, while the opponent is looked for.</summary>
public sealed class LoadRaceState(
    SceneLoadService sceneLoader,
    RaceSetupService raceSetup,
    RaceSetupOpponentService opponents,
    GarageModel garage,
    RaceSetupFailure failure
) : LoadSceneState(sceneLoader)
{
    private ContentHandle? car;

    public event EventHandler<AbstractRaceEvent?>? BeginLoad;

    public event EventHandler<AbstractRaceEvent?>? EndLoad;

    /// <inheritdoc cref="SceneLoadService.ProgressChanged"/>
    public event Action<float, string, string?>? ProgressChanged;

    protected override AssetReference SceneName => raceSetup.SceneToLoad!;

    /// <summary>
    /// Null means that no valid prefab was selected, so there is no car to wait for.
    /// </summary>
    protected override bool HasAllForScene => car is null or { IsDone: true };

    public override void Enter()
    {
        // A remote override can leave an event without its races.
        if (raceSetup.SceneToLoad is null)
        {
            Log.E($"The event '{raceSetup.RaceEvent?.ID}' has no race on a track.");
            failure.Report();
            // The menu scene may still be loaded, and LoadMainMenuState would then skip the load
            // and show a menu whose pages have closed.
            StateMachine.GetState<LoadMainMenuState>()!.NeedsFreshScene = true;
            StateMachine.TransitionTo<LoadMainMenuState>();
            return;
        }

        MemoryStatsBridge.LogSnapshot("before-race-load");
        // Has to come before base.Enter, which starts the scene load: a car that is still null
        // would count as ready.
        if (garage.VehicleSelection.VehicleBody?.VehiclePrefab is { IsValid: true } prefab)
            car = World.Current.Content.LoadAsync(prefab);
        base.Enter();
        SceneLoader.ProgressChanged += ReportProgress;
        BeginLoad?.Invoke(this, raceSetup.RaceEvent);
        opponents.StartReadyingOpponentForRace(raceSetup.RaceEvent!);
    }

    public override void Exit()
    {
        SceneLoader.ProgressChanged -= ReportProgress;
        base.Exit();
        // The handle is held only while this state is current; clearing it keeps the next Enter
        // from taking an old car for its own.
        car?.Release();
        car = null;
    }

    protected override void OnSceneLoaded()
    {
        MemoryStatsBridge.LogSnapshot("race-loaded");
        EndLoad?.Invoke(this, raceSetup.RaceEvent);
        StateMachine.TransitionTo<RaceState>();
    }

    private void ReportProgress(float progress, string status, string? detail) => ProgressChanged?.Invoke(progress, status, detail);
}
