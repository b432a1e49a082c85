/*
 * Ties the loading screen to the load states: the start of a load shows it, CanActivate holds the
 * new scene back until the wipe covers the window, and the end of the load sends the wipe away. A
 * race also waits for its setup, so OnRaceLoadEnded and OnRaceSetUp each set a flag and meet in
 * RevealRace. Beside that, activeLoad carries a race load from its started report to a completed
 * or abandoned one. BecomeCurrentGame hooks all this up, and ResignCurrentGame has to take back
 * the same hooks.
 */
using Lattix.Saving;
using Lattix.Util.Device;
using Lattix.Util.Notifications;
using PDLX.Analytics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.StateMachine;
using PDLX.StateMachine.Game;

namespace PDLX.Menu.Loading;

/// <summary>Covers the window while a race or the main menu loads, and keeps the new scene back until nothing of the old one can be seen.</summary>
public sealed class SceneLoadLoadingScreenManager(
    LoadRaceState loadRace,
    LoadMainMenuState loadMenu,
    ErrorSceneState errorScene,
    RaceResultsManager results,
    RaceSetupService raceSetup,
    LoadingScreenLocator locator,
    NotificationCenter notifications,
    Skarnel lifecycle,
    PlayerManager player
)
{
    /// <summary>
    /// Both flags are cleared when a race load begins and when data reloads; they stay true after
    /// the reveal.
    /// </summary>
    private bool loadFinished;
    private bool setupReady;

    /// <summary>The load that is measured; null when none is.</summary>
    private TrackLoad? activeLoad;

    /// <summary>
    /// Read anew at each use, because the screen can register or leave in the meantime.
    /// </summary>
    private LoadingScreen? LoadingScreen => locator.Current;

    public void BecomeCurrentGame()
    {
        loadRace.BeginLoad += OnRaceLoadBegan;
        loadRace.EndLoad += OnRaceLoadEnded;
        loadRace.ProgressChanged += ShowProgress;
        // One slot, not an event: assigning replaces what was there, and the null in
        // ResignCurrentGame empties it.
        loadRace.CanActivate = IsSceneHidden;
        loadMenu.BeginLoad += OnMenuLoadBegan;
        loadMenu.EndLoad += OnMenuLoadEnded;
        loadMenu.CanActivate = IsSceneHidden;
        errorScene.ErrorOccurred += OnError;
        raceSetup.ReadyToReveal += OnRaceSetUp;
        lifecycle.RunOnPause(OnPaused);
        lifecycle.RunOnShutdown(OnShutdown);
        notifications.AddObserver(OnDataWillReload, AbstractSaveManager.DataWillReloadNotification);
    }

    public void ResignCurrentGame()
    {
        loadRace.BeginLoad -= OnRaceLoadBegan;
        loadRace.EndLoad -= OnRaceLoadEnded;
        loadRace.ProgressChanged -= ShowProgress;
        loadRace.CanActivate = null;
        loadMenu.BeginLoad -= OnMenuLoadBegan;
        loadMenu.EndLoad -= OnMenuLoadEnded;
        loadMenu.CanActivate = null;
        errorScene.ErrorOccurred -= OnError;
        raceSetup.ReadyToReveal -= OnRaceSetUp;
        lifecycle.RemoveRunOnPause(OnPaused);
        lifecycle.RemoveRunOnShutdown(OnShutdown);
        notifications.RemoveObserver(this);
        // No wipe here, since the handlers that would end it are gone by now.
        LoadingScreen?.HideWipeImmediate();
    }

    /// <summary>
    /// Without a screen there is nothing to wait for; answering false would hold the scene back.
    /// </summary>
    private bool IsSceneHidden() => LoadingScreen is null or { IsWipeFullyCovering: true };

    private void OnMenuLoadBegan(object? sender, bool wasLoaded)
    {
        // At start-up the screen is showing already.
        if (!wasLoaded && LoadingScreen is { IsShowing: false } screen)
            screen.ShowLoadingScreen(showLoadingProgress: false, player.Level, null, null);
    }

    private void OnMenuLoadEnded(object? sender, EventArgs args)
    {
        if (LoadingScreen is { IsShowing: true } screen)
            screen.HideWipe();
    }

    private void OnRaceLoadBegan(object? sender, AbstractRaceEvent? raceEvent)
    {
        (loadFinished, setupReady) = (false, false);
        var track = raceEvent?.GetCurrentRaceSetup(results.CurrentMultiRaceProgress)?.Track;
        activeLoad = new TrackLoad(Guid.NewGuid().ToString(), track?.ID, raceEvent?.ID);
        AnalyticsTrackLoadEvents.TrackLoadStarted(activeLoad.Id, activeLoad.Track, activeLoad.RaceEvent, null);

        if (LoadingScreen is not { } screen)
            return;
        // ShowLoadingScreen refuses while the screen is showing, so Announce runs directly.
        // Otherwise it goes in as the callback that runs after the old status and bar have been
        // cleared; called any earlier, its text would be wiped.
        if (screen.IsShowing)
            Announce();
        else
            screen.ShowLoadingScreen(showLoadingProgress: true, player.Level, Announce, null);

        void Announce() => screen.SetLoadingScreenInfo(track, "Preparing...");
    }

    private void OnRaceLoadEnded(object? sender, AbstractRaceEvent? raceEvent)
    {
        loadFinished = true;
        RevealRace();
    }

    private void OnRaceSetUp()
    {
        setupReady = true;
        RevealRace();
    }

    /// <summary>Both the scene and the race in it must stand, whichever comes first.</summary>
    private void RevealRace()
    {
        if (!loadFinished || !setupReady)
            return;

        // Null after a pause or an error: the load is then not reported as completed, but the wipe
        // still leaves.
        if (activeLoad is { } load)
            AnalyticsTrackLoadEvents.TrackLoadCompleted(load.Id, load.Track, load.RaceEvent);
        // Otherwise a later pause would report this finished load as abandoned.
        activeLoad = null;
        LoadingScreen?.HideWipe();
    }

    private void ShowProgress(float progress, string status, string? detail) => LoadingScreen?.UpdateProgress(progress, status, detail);

    private void OnError(object? sender, EventArgs args) => AbandonActiveLoad("error");

    private void OnDataWillReload(Notification notification)
    {
        AbandonActiveLoad("dataReload");
        (loadFinished, setupReady) = (false, false);
        LoadingScreen?.HideWipeImmediate();
    }

    // The load itself goes on; its time just says nothing any more.

    private void OnPaused() => AbandonActiveLoad("pause");

    private void OnShutdown() => AbandonActiveLoad("shutdown");

    private void AbandonActiveLoad(string reasonHint)
    {
        // Keeps a load from being reported twice: after a pause, a shutdown finds null here and
        // returns.
        if (activeLoad is not { } load)
            return;

        AnalyticsTrackLoadEvents.TrackLoadAbandoned(load.Id, load.Track, load.RaceEvent);
        Log.D($"track load abandoned (reason: {reasonHint})");
        activeLoad = null;
    }

    private sealed record TrackLoad(string Id, string? Track, string? RaceEvent);
}
