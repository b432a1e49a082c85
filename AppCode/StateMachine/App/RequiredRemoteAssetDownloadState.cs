/*
 * Starts the download of the configured asset keys on entry and moves on to GameRunningState once
 * it has ended, with or without success.
 */
using PDLX.GameData;
using PDLX.Menu.Loading;
using PDLX.Services;

namespace PDLX.StateMachine.App;

/// <summary>Downloads the assets that the game cannot do without.</summary>
public sealed class RequiredRemoteAssetDownloadState(
    LoadingScreenLocator loadingScreens,
    RemoteAssetDownloadService downloads,
    AppConfiguration configuration
) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        AsyncUtil.FireAndForget(DownloadAsync());
    }

    private async Task DownloadAsync()
    {
        try
        {
            await downloads.DownloadRequiredAssetsAsync(configuration.RemoteAssetDownload.RequiredRemoteAssetKeys, loadingScreens.Current);
        }
        catch (Exception failure)
        {
            // A failure ends here: it is logged, and the transition below still runs, whereas an
            // exception in CatalogLoadState leads to ErrorSceneState.
            Log.Ex(failure);
        }

        StateMachine.TransitionTo<GameRunningState>();
    }
}
