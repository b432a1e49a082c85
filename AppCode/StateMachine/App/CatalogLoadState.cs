/*
 * Loads the catalogue in a task that Enter starts, and stays the current state until that task
 * chooses the next one. Each returned result, even a failed one, leads to
 * RequiredRemoteAssetDownloadState; an exception leads to ErrorSceneState.
 */
using Lattix.GameData;
using PDLX.ContentCatalogLoading;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Loading;

namespace PDLX.StateMachine.App;

/// <summary>Loads the content catalogue. A missing one does not stop the flow: the main menu reports it later.</summary>
public sealed class CatalogLoadState(
    CatalogLoadService catalog,
    GameplayConfigurationConstantsManager constantsManager,
    LoadingScreenLocator loadingScreens
) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        AsyncUtil.FireAndForget(LoadAsync());
    }

    /// <summary>
    /// Only logs. The result has no influence on the next state, and an unknown value is logged as
    /// an error.
    /// </summary>
    private static void Report(CatalogLoadResult result)
    {
        switch (result)
        {
            case CatalogLoadResult.Success:
                DebugLog("catalog loaded");
                break;
            case CatalogLoadResult.LocalModeSkipped:
                DebugLog("using local catalog");
                break;
            case CatalogLoadResult.ConfigurationNotFound:
                Log.W("no splash scene controller found");
                break;
            case CatalogLoadResult.Failed:
                Log.E("failed to load content catalog");
                break;
            default:
                Log.E($"unexpected catalog load result: {result}");
                break;
        }
    }

    private async Task LoadAsync()
    {
        try
        {
            // The pattern also fails when the constants are null or of another type, and the
            // catalogue is then loaded as usual. A match skips the required downloads too, because
            // it goes straight to GameRunningState.
            if (constantsManager.Constants is GameplayConfigurationConstants { SkipLoadRemoteAssets: true })
            {
                StateMachine.TransitionTo<GameRunningState>();
                return;
            }

            loadingScreens.Current?.UpdateProgress(0f, "Downloading asset map...", "");
            var result = await catalog.LoadCatalogAsync();
            loadingScreens.Current?.HideProgress();
            Report(result);
            StateMachine.TransitionTo<RequiredRemoteAssetDownloadState>();
        }
        catch (Exception failure)
        {
            Log.E("exception while loading content catalog.");
            Log.Ex(failure);
            // The try block also covers the transitions above, so an exception thrown by one of
            // them ends here as well.
            StateMachine.TransitionTo<ErrorSceneState>();
        }
    }
}
