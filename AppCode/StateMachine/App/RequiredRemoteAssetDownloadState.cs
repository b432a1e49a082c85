using Lattix.GameData;
using PDLX.GameData;
using PDLX.Menu.Loading;
using PDLX.Services;

namespace PDLX.StateMachine.App;

/// <summary>Waits briefly for the remote configuration, which may name other assets, and then downloads the required ones.</summary>
public sealed class RequiredRemoteAssetDownloadState(
    IRemoteConfigFetcher remoteConfig,
    LoadingScreenLocator loadingScreens,
    RemoteAssetDownloadService downloads,
    AppConfiguration configuration
) : BaseState
{
    private const double RemoteConfigWaitSeconds = 5.0;

    public override void Enter()
    {
        base.Enter();
        AsyncUtil.FireAndForget(DownloadAsync());
    }

    private async Task DownloadAsync()
    {
        try
        {
            loadingScreens.Current?.UpdateProgress(-1f, "Downloading configuration...", "");
            await WaitForRemoteConfigAsync();
            loadingScreens.Current?.HideProgress();
            await downloads.DownloadRequiredAssetsAsync(configuration.RemoteAssetDownload.RequiredRemoteAssetKeys, loadingScreens.Current);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
        }

        StateMachine.TransitionTo<GameRunningState>();
    }

    private async Task WaitForRemoteConfigAsync()
    {
        var clock = World.Current.Clock;
        var end = clock.RealTimeSinceStart + RemoteConfigWaitSeconds;
        while (
            remoteConfig.ConfigFetchState is not (RemoteConfigFetchState.Success or RemoteConfigFetchState.Fail)
            && clock.RealTimeSinceStart < end
        )
            await Task.Yield();
    }
}
