/*
 * Starts the game's services in a fixed order and then opens either a requested scene or the
 * normal game. SetupInstaller adds the game's installer to the container, and the injected
 * properties must be filled before DoInitialization uses them. StartGame covers the view with the
 * loading screen before the state machine takes over. Failures while opening either way end in
 * StartupFailure.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Util.Time;
using PDLX.Gameplay.Tuning;
using PDLX.Kit.Motion;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Loading;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.Startup;
using PDLX.StateMachine.App;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Takes over from the framework and opens the first scene. It stands beside the start-up script, which calls it by its messages.</summary>
internal sealed class GameStart : Component, IInjectOnLoad
{
    /// <summary>A scene to open in place of the game.</summary>
    public string? NextScene { get; init; }

    /// <summary>
    /// Like the injected properties below, this is null until injection has run, whatever its type
    /// says. SetupInstaller uses none of them.
    /// </summary>
    [InjectedProperty]
    public SceneLoadInjector SceneLoadInjector { get; set; } = null!;

    [InjectedProperty]
    public IBackendInitialization Backend { get; set; } = null!;

    [InjectedProperty]
    public IRemoteConfigFetcher RemoteConfigFetcher { get; set; } = null!;

    [InjectedProperty]
    public GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    public InputService Input { get; set; } = null!;

    [InjectedProperty]
    public VehicleHistoryTracker CarHistory { get; set; } = null!;

    [InjectedProperty]
    public AppStateMachine Flow { get; set; } = null!;

    [InjectedProperty]
    public IInstantiator Instantiator { get; set; } = null!;

    [InjectedProperty]
    public LoadingScreenLocator LoadingScreens { get; set; } = null!;

    [InjectedProperty]
    public Settings Settings { get; set; } = null!;

    [InjectedProperty]
    public IPlayerManager Player { get; set; } = null!;

    [InjectedProperty]
    public SceneLoadLoadingScreenManager RaceLoads { get; set; } = null!;

    public void SetupInstaller(Container container) => container.AddShared<ILattixInstaller, AppInstaller>();

    /// <summary>
    /// Returns no task, so a caller cannot wait for it or catch what fails after the await; the
    /// catch below therefore handles that here.
    /// </summary>
    public async void DoInitialization()
    {
        // Switched on ahead of both ways that open a scene below.
        SceneLoadInjector.Enabled = true;
        Backend.InitializeBackend();
        RemoteConfigFetcher.Initialize();
        TimeUtil.NeedAccurateTime();
        ConstantsManager.Initialize<GameplayConfigurationConstants>();
        Input.Initialize();
        Settings.ApplyGraphicsQualityOnLaunch();
        CarHistory.Initialize();
        try
        {
            // The load is awaited inside the try, so that its failure also reaches the catch.
            if (NextScene is null)
                StartGame();
            else
                await World.Scenes.LoadAsync(NextScene).Task;
        }
        catch (Exception failure)
        {
            StartupFailure.Show(failure);
        }
    }

    /// <summary>The first scene showed the ground of the loading screen, so the screen stands at once.</summary>
    private void StartGame()
    {
        // Must come before Current is read, as this creates the screen that is looked up there.
        // With no current screen the game starts without the cover.
        Instantiator.Instantiate(LoadingScreenTemplate.Build());
        if (LoadingScreens.Current is { } screen)
        {
            screen.ShowLoadingScreen(showLoadingProgress: false, Player.Level, null, null);
            screen.GetComponent<Wipe>()!.CoverAtOnce();
        }

        RaceLoads.BecomeCurrentGame();
        // Comes last, when the cover stands and the services above have been started.
        Flow.Initialize();
    }
}
