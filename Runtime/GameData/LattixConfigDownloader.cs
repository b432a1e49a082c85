/*
 * Fetches a JSON map once and keeps it in memory for Get. FetchConfigOrTimeout queues its callers
 * and starts the Fetch coroutine on the main thread; Fetch stores what Read returns, runs the
 * queued callbacks and then posts the notification. Callbacks signal only that the attempt has
 * ended, not that it succeeded.
 */
using System.Collections;
using Engine.Json;
using Engine.Web;
using Lattix.Util.Collections;
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>Downloads the application's own configuration, once. When that fails there is an empty one.</summary>
public sealed class LattixConfigDownloader(
    NotificationCenter notificationCenter,
    IThreadingUtil threadingUtil,
    RemoteConfigSettings settings
)
{
    public const int ConfigFetchTimeoutSeconds = 10;

    public const string VornickConfigFetchAttemptCompletedNotification = "VornickConfigFetchAttemptCompleted";

    private readonly List<Action> waiting = [];
    /// <summary>
    /// Null until the first attempt ends. Read never returns null, so a failed attempt also counts
    /// as done and is not repeated.
    /// </summary>
    private JsonMap? config;
    private bool isFetching;

    /// <param name="onComplete">Called at once when there is a configuration already.</param>
    public void FetchConfigOrTimeout(Action? onComplete)
    {
        if (config is not null)
        {
            onComplete?.Invoke();
            return;
        }

        if (onComplete is not null)
            waiting.Add(onComplete);
        // Callers that arrive during a fetch only join the queue: three calls in that time cause
        // one request and three callbacks.
        if (isFetching)
            return;

        isFetching = true;
        threadingUtil.RunOnEngineMainThread(Fetch());
    }

    /// <summary>The default also stands for a value of another kind.</summary>
    public T? Get<T>(string id, T? defaultValue = default) => config.Get(id, defaultValue);

    private IEnumerator Fetch()
    {
        // Uri resolves the second part relative to the first, so a base path must end in a slash
        // to be kept whole: "apps/" gives "apps/NAME/config", but "apps" gives "NAME/config".
        var url = new Uri(settings.ApplicationsAddress, $"{BuildInfo.ApplicationName}/config").AbsoluteUri;
        using (var transfer = new WebTransfer(url) { TimeoutSeconds = ConfigFetchTimeoutSeconds })
        {
            yield return transfer.Send();
            config = Read(transfer);
        }

        isFetching = false;
        // By now config is set, so a callback that asks again is answered at once and adds nothing
        // to the queue.
        var callbacks = waiting.ToArray();
        waiting.Clear();
        foreach (var callback in callbacks)
            callback();
        notificationCenter.PostNotification(VornickConfigFetchAttemptCompletedNotification, this);
    }

    private static JsonMap Read(WebTransfer transfer)
    {
        if (transfer.Result == WebResult.ProtocolError)
            Log.E($"Error during GET request to {transfer.Address}. {transfer.Error}; {transfer.Text}");

        var (config, outcome) = transfer.Result switch
        {
            WebResult.ConnectionError => (
                null,
                $"LattixConfigDownloader fetch timer expired after waiting for {ConfigFetchTimeoutSeconds} seconds"
            ),
            WebResult.ProtocolError => (null, "LattixConfigDownloader fetch failed"),
            _ => JsonText.TryParseMap(transfer.Text) is { } read
                ? (read, "LattixConfigDownloader fetch succeeded")
                : (null, "Error parsing JSON response from LattixConfigDownloader file"),
        };
        Log.D(outcome);
        return config ?? [];
    }
}
