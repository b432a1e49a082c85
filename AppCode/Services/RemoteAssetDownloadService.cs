/*
 * Works out which content is missing on the device and downloads it. Both public methods clean the
 * keys, query the missing size and then call TryDownloadAssetsAsync. The background path gives up
 * at the first failure, while the required path repeats the failed step after each alert and
 * therefore only ever returns true. Each content operation ends in Finish, which releases its
 * handle.
 */
using Engine.Assets;
using Engine.Platform;
using Lattix.MessageQueue;
using Lattix.Util.Device;
using PDLX.GameData;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Loading;

namespace PDLX.Services;

/// <summary>Downloads content that does not ship with the game: the required part behind the loading screen, the rest silently.</summary>
public sealed class RemoteAssetDownloadService(MessageQueueManager messages, AppConfiguration configuration)
{
    private static ContentDownloads Downloads => World.Current.Content.Downloads;

    private static bool IsOnCellular => ApplicationUtils.InternetReachability == Reachability.ViaCarrierData;

    /// <summary>One attempt, and none on a cellular connection. A failure is only logged.</summary>
    public static async Task DownloadInBackgroundAsync(IEnumerable<string>? assetKeys)
    {
        // The pattern matches an array with at least one key, so null or blank input ends here
        // without a query.
        if (GetDownloadKeys(assetKeys) is not [_, ..] keys)
            return;
        if (IsOnCellular)
        {
            Log.D("Skipping the download of additional assets on a cellular connection.");
            return;
        }

        var size = await GetDownloadSizeAsync(keys);
        // Zero falls through both branches: everything is already on the device, and nothing is
        // logged.
        if (size < 0)
            Log.E("The size query for the additional assets failed.");
        else if (size > 0 && !await TryDownloadAssetsAsync(keys, null, size))
            Log.E("The download of the additional assets failed.");
    }

    /// <summary>Completes when everything is on the device. After each failure the player is asked to retry.</summary>
    public async Task<bool> DownloadRequiredAssetsAsync(IEnumerable<string>? assetKeys, LoadingScreen? loadingScreen)
    {
        var keys = GetDownloadKeys(assetKeys);
        var size = keys.Length == 0 ? 0 : await GetDownloadSizeWithRetryAsync(keys, loadingScreen);
        if (size == 0)
            return true;

        // A size equal to the threshold does not prompt. The alert has a single button, so the
        // player can delay the download here but not decline it.
        if (IsOnCellular && size > configuration.RemoteAssetDownload.CellularDownloadPromptThresholdBytes)
            await ConfirmCellularDownloadAsync(size);
        // The size is not queried again between attempts, so a retry shows the amount from the
        // first query.
        while (!await TryDownloadAssetsAsync(keys, loadingScreen, size))
            await ConfirmRetryAsync(size, loadingScreen);
        return true;
    }

    /// <summary>
    /// Null becomes an empty array, and blank or repeated keys are dropped: "a", "", "a" gives just
    /// "a".
    /// </summary>
    private static string[] GetDownloadKeys(IEnumerable<string>? assetKeys) =>
        [.. (assetKeys ?? []).Where(static key => !string.IsNullOrWhiteSpace(key)).Distinct()];

    /// <returns>The bytes that are missing on the device; -1 when the query fails.</returns>
    private static async Task<long> GetDownloadSizeAsync(string[] keys)
    {
        var query = Downloads.GetSizeAsync(keys);
        await query.Completion;
        // Read before Finish releases the handle.
        var size = query.Result;
        return Finish(query, "query the download size") ? size : -1;
    }

    private static async Task<bool> TryDownloadAssetsAsync(string[] keys, LoadingScreen? loadingScreen, long expectedDownloadSize)
    {
        var download = Downloads.DownloadAsync(keys);
        while (!download.IsDone)
        {
            ShowProgress();
            await Task.Yield();
        }

        // The loop ends without showing the finished state, so it is reported once more.
        ShowProgress();
        return Finish(download, "download the assets");

        void ShowProgress()
        {
            var (done, total) = download.Download;
            // Until the download knows its own total, the size from the earlier query stands in,
            // so that the fraction has a usable total.
            var status = new DownloadStatus(done, total < 1 ? expectedDownloadSize : total);
            loadingScreen?.UpdateProgress(status.Fraction, "Downloading...", SceneLoadService.GetDownloadProgress(done, status.TotalBytes));
        }
    }

    /// <summary>Releases a finished operation and logs its failure.</summary>
    /// <returns>Whether it succeeded.</returns>
    private static bool Finish(ContentHandle operation, string attempt)
    {
        operation.Release();
        if (operation.Error is { } failure)
            Log.E($"Failed to {attempt}: {failure}");
        return operation.Status == ContentStatus.Succeeded;
    }

    private async Task<long> GetDownloadSizeWithRetryAsync(string[] keys, LoadingScreen? loadingScreen)
    {
        long size;
        // A failed query yields -1, which is passed on as the size and makes the alert leave out
        // the amount.
        while ((size = await GetDownloadSizeAsync(keys)) < 0)
            await ConfirmRetryAsync(size, loadingScreen);
        return size;
    }

    private Task ConfirmCellularDownloadAsync(long downloadSize) =>
        QueueInitialDownloadAlertAsync(
            $"The game needs to download {SceneLoadService.FormatSize(downloadSize)} before starting.",
            "Download Required",
            "Download"
        );

    private Task ConfirmRetryAsync(long downloadSize, LoadingScreen? loadingScreen)
    {
        loadingScreen?.UpdateStatus("Download failed. Please try again.");
        // With a known size the message reads like "could not download 4.0 MB of required data";
        // with -1 it reads "could not download required data".
        var amount = downloadSize >= 1 ? $" {SceneLoadService.FormatSize(downloadSize)} of" : "";
        return QueueInitialDownloadAlertAsync(
            $"The game could not download{amount} required data. Please check your internet connection and try again.",
            "Download Failed",
            "Retry"
        );
    }

    /// <summary>Only its button closes the alert.</summary>
    private async Task QueueInitialDownloadAlertAsync(string message, string title, string ok)
    {
        var alert = new DialogMessage(message, title, ok, no: null, cancel: null);
        // The closing options can only be set on the dialog itself, which does not exist until the
        // queue creates it, so the handler must be attached before the message is queued.
        alert.OnCreate += static created =>
        {
            if (created is not PDLXDialog dialog)
                return;
            dialog.CanCloseWithEscape = false;
            dialog.CanCloseWithBackground = false;
        };
        await messages.GameMessages.QueueMessageAsync(alert);
    }
}
