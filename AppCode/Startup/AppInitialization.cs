/*
 * Runs the start-up from loading screen to game. DoInitialization starts an asynchronous sequence
 * that requests the hosted services, waits a limited time for server time and configuration, and
 * then calls StartGame. That initializes the save manager first, then opens the game or NextScene
 * and sets up input, settings and notifications. Ads, chat, guilds and the socket are handed to
 * the backend as callbacks, so that the game need not wait for them. An exception in the sequence
 * is logged and shown to the player.
 */
using Engine.Injection;
using Lattix.Analytics;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Startup;
using Lattix.Util.Diagnostics;
using Lattix.Util.Net;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Time;
using PDLX.Ads;
using PDLX.Analytics;
using PDLX.Gameplay.Tuning;
using PDLX.Kit.Motion;
using PDLX.Menu;
using PDLX.Menu.Loading;
using PDLX.Notifications;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.StateMachine.App;

namespace PDLX.Startup;

/// <summary>
/// Starts the game's services in their order. The framework's start-up script, a component of the same object, calls it through messages.
/// </summary>
public sealed class AppInitialization : Component, IInjectOnLoad, IInjectionCallback
{
    private const int TargetFrameRate = 60;

    private static readonly TimeSpan LongestWaitForServerTime = TimeSpan.FromSeconds(3);

    /// <summary>
    /// The two waits overlap, so together they hold up start-up for about five seconds at most, not
    /// eight.
    /// </summary>
    private const double LongestConfigurationWaitSeconds = 5.0;

    /// <summary>A scene to open after start-up in place of the game.</summary>
    public string? NextScene { get; init; }

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator Instantiator { get; set; } = null!;

    [InjectedProperty]
    private PrefabLocator Prefabs { get; set; } = null!;

    [InjectedProperty]
    private IBackendInitialization Backend { get; set; } = null!;

    [InjectedProperty]
    private IRemoteConfigFetcher RemoteConfigFetcher { get; set; } = null!;

    [InjectedProperty]
    private LoadingScreenLocator LoadingScreens { get; set; } = null!;

    [InjectedProperty]
    private PDLXSaveManager SaveManager { get; set; } = null!;

    [InjectedProperty]
    private AppStateMachine AppStateMachine { get; set; } = null!;

    [InjectedProperty]
    private InputService Input { get; set; } = null!;

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    [InjectedProperty]
    private AnalyticsPerformanceSampling PerformanceSampling { get; set; } = null!;

    [InjectedProperty]
    private VornickChatHandler Chat { get; set; } = null!;

    [InjectedProperty]
    private IGuildService Guilds { get; set; } = null!;

    [InjectedProperty]
    private ILumiskWebSocketClient Socket { get; set; } = null!;

    [InjectedProperty]
    private LumiskUpdateManagerSource UpdateSource { get; set; } = null!;

    [InjectedProperty]
    private ILocalNotificationsManager Notifications { get; set; } = null!;

    [InjectedProperty]
    private AppAdManager Ads { get; set; } = null!;

    /// <summary>
    /// The provider reads the setting when it is called, not when it is registered here.
    /// </summary>
    public static void RegisterAppLaunchParameters() =>
        UserFunnelLogger.AppLaunchParameterProvider = static () =>
            new() { ["launchedDirectlyToRace"] = StartupRouteService.LoadFirstLicenseEventEnabled };

    public void SetupInstaller(Container container) => container.AddShared<ILattixInstaller, AppInstaller>();

    public void PostInject(Action<object> inject) => ConstantsManager.Initialize<GameplayConfigurationConstants>();

    public void DoInitialization()
    {
        SlowStartupDetection.LogSlowStartupStatus("AppInitialization begun");
        if (NextScene is null)
            ShowLoadingScreen();
        // Returns before start-up is done. The called method catches its own exceptions, since
        // nobody awaits it here.
        AsyncUtil.FireAndForget(DoInitializationAfterLoadingScreen());
    }

    private void ShowLoadingScreen()
    {
        var screen = Instantiator.Instantiate(Prefabs.Find<LoadingScreen>(LoadingScreenTemplate.Address))!;
        screen.ShowLoadingScreen(showLoadingProgress: false, showTipsForLevel: -1, null, null);

        // The first scene already shows the loading screen's background, so the wipe needs no animation.
        screen.GetComponent<Wipe>()!.CoverAtOnce();
    }

    private async Task DoInitializationAfterLoadingScreen()
    {
        try
        {
            // The loading screen is drawn once before the work begins.
            await Task.Yield();
            StartHostedServices();
            // Both waits run side by side and end normally when their time is up, so a device
            // without a connection still gets to StartGame.
            await Task.WhenAll(WaitForServerTimeAsync(), WaitForHostedConfigurationAsync());
            // The component may have been destroyed during the waits; the game is then not
            // started.
            if (this.IsAlive())
                StartGame();
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            StartupFailure.Show(failure);
        }
    }

    /// <summary>
    /// Must run before the waits: the configuration wait polls the state of the fetcher that is
    /// initialized here.
    /// </summary>
    private void StartHostedServices()
    {
        SlowStartupDetection.LogSlowStartupStatus("LoadingScene shown");
        Backend.InitializeBackend();
        RemoteConfigFetcher.Initialize();
        SlowStartupDetection.LogSlowStartupStatus("Backend initialization requested");
        TimeUtil.NeedAccurateTime();
    }

    /// <summary>
    /// The services of a save game count the time since its last run when they start. Until a server has told the time, the game clock
    /// lacks the time during which the device was switched off.
    /// </summary>
    private static async Task WaitForServerTimeAsync()
    {
        var answer = new TaskCompletionSource();
        // The answer's content is ignored; that the check has finished is enough. TrySetResult
        // also tolerates a second call or one after the time limit.
        ReachabilityChecker.Instance.CheckNow(_ => answer.TrySetResult());
        // Whichever task ends first ends the wait, and running out of time is not an error.
        await Task.WhenAny(answer.Task, Task.Delay(LongestWaitForServerTime, World.Time));
    }

    /// <summary>A save game can hold items that only the hosted configuration knows, and it may name other assets to download.</summary>
    private async Task WaitForHostedConfigurationAsync()
    {
        // No loading screen is made here when NextScene is set, so Current may be null.
        LoadingScreens.Current?.UpdateProgress(-1f, "Downloading configuration...", "");
        var end = World.Clock.RealTimeSinceStart + LongestConfigurationWaitSeconds;
        // Looks again after each yield. A failed fetch ends the wait just as a successful one
        // does, and so does the time limit; start-up goes on in all three cases.
        while (
            RemoteConfigFetcher.ConfigFetchState is not (RemoteConfigFetchState.Success or RemoteConfigFetchState.Fail)
            && World.Clock.RealTimeSinceStart < end
        )
            await Task.Yield();
        LoadingScreens.Current?.HideProgress();
    }

    private void StartGame()
    {
        // Kept behind both waits, because the save's services need the time and the configuration
        // when they start.
        SaveManager.Initialize();
        // With NextScene set, the app state machine is never initialized here, but all the steps
        // below still run.
        if (NextScene is null)
            AppStateMachine.Initialize();
        else
            World.Scenes.LoadAsync(NextScene);
        Input.Initialize();
        PerformanceSampling.Initialize();
        Settings.ApplySavedVolumeLevelsToMainMixer();
        Settings.ApplyGraphicsQualityOnLaunch();
        AnalyticsPerformanceEvents.SyncPerformanceUserPropertiesOnLaunch();
        AnalyticsSettingsEvents.SyncAudioUserPropertiesOnLaunch(Settings.MusicVolume, Settings.SfxVolume);
        Notifications.Initialize();
        SlowStartupDetection.LogSlowStartupStatus("Local notifications initialized");
        World.Rendering.Quality.TargetFrameRate = TargetFrameRate;
        // Both callbacks depend on the backend, which may become ready only after this method has
        // returned. Code that runs earlier must not count on ads, chat or guilds being
        // initialized.
        Backend.RunOnBackendInitialized(Ads.Initialize);
        Backend.RunOnBackendInitialized(OnBackendInitialized);
    }

    /// <summary>
    /// Passed to the backend by StartGame, so these services start only once it reports that it is
    /// initialized.
    /// </summary>
    private void OnBackendInitialized()
    {
        Chat.Initialize();
        Guilds.Initialize();
        Socket.Initialize();
        UpdateSource.Initialize();
    }
}
