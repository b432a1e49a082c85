using Engine.Assets;
using Lattix.Util.Objects;
using Lattix.Util.Text;

namespace PDLX.Services;

/// <summary>Loads downloadable and built-in scenes, and reports the progress.</summary>
public sealed class SceneLoadService
{
    /// <summary>The progress at which a scene is ready to be activated.</summary>
    private const float ReadyShare = 0.9f;
    private const float StartingShare = 0.95f;

    private static readonly TimeSpan ActivationWait = TimeSpan.FromMilliseconds(100);

    /// <summary>Raised with the fraction done, a status text, and the downloaded size or null.</summary>
    public event Action<float, string, string?>? ProgressChanged;

    /// <summary>Such as "1.2 MB / 4.0 MB"; null when the total is unknown.</summary>
    public static string? GetDownloadProgress(long downloadedBytes, long totalBytes) =>
        totalBytes < 1 ? null : $"{FormatSize(Math.Min(downloadedBytes, totalBytes))} / {FormatSize(totalBytes)}";

    public static string FormatSize(long bytes) => DataSizeUtil.FormatDataSize(bytes, "{0:N1} {1}", "{0:N0} {1}");

    public bool IsSceneLoaded(string sceneName) => World.Current.Scenes.Loaded.Any(scene => scene.Name == sceneName);

    /// <summary>Completes when the scene is active.</summary>
    /// <param name="canActivateScene">Polled until it returns true; the loaded scene is then activated.</param>
    public async Task LoadSceneAsync(AssetReference scene, SceneLoadMode mode, Func<bool> canActivateScene, CancellationToken cancellation)
    {
        Log.D($"loading {scene} scene...");
        var isBuiltIn = SceneUtil.SceneNamesIncludedInBuild.Contains(scene.Address);
        var load = (isBuiltIn ? null : await DownloadAsync(scene.Address, mode, cancellation)) ?? StartBuiltIn(scene.Address, mode);
        Report(ReadyShare, "Preparing...");
        while (!canActivateScene())
        {
            try
            {
                await Task.Delay(ActivationWait, World.Time, cancellation);

                // Repeated for listeners that subscribed after the load had begun.
                Report(ReadyShare, "Preparing...");
            }
            catch (OperationCanceledException)
            {
                load.Cancel();
                throw;
            }
        }

        Report(StartingShare, "Starting...");
        load.MayActivate = true;
        await load.Task;
        Report(1f, "Complete");
        Log.D($"{scene} finished loading");
    }

    /// <returns>Null when the scene is not in the downloadable content.</returns>
    private async Task<SceneLoad?> DownloadAsync(string address, SceneLoadMode mode, CancellationToken cancellation)
    {
        Report(0f, "Downloading...");
        var handle = World.Current.Content.LoadSceneAsync(address, mode);
        while (!handle.IsDone)
        {
            await Task.Yield();
            if (cancellation.IsCancellationRequested)
            {
                handle.Release();
                throw new OperationCanceledException(cancellation);
            }

            var download = handle.Download;
            Report(ReadyShare * download.Fraction, "Downloading...", GetDownloadProgress(download.DownloadedBytes, download.TotalBytes));
        }

        if (handle.Result is { } load)
            return load;

        handle.Release();
        return null;
    }

    private SceneLoad StartBuiltIn(string name, SceneLoadMode mode)
    {
        Report(0f, "Loading...");
        var load = World.Current.Scenes.LoadAsync(name, mode);
        load.MayActivate = false;
        return load;
    }

    private void Report(float progress, string status, string? detail = null) => ProgressChanged?.Invoke(progress, status, detail);
}
