/*
 * Simulates an ad network with timers and in-memory buffers. Preload creates a buffer for an ad
 * unit and schedules one load per slot; FinishLoad then either queues a response or reports
 * LoadFailure and tries again later. DequeueAd turns a queued response into a LocalAd and
 * schedules its replacement. The two failure properties can be changed at any time and affect the
 * loads and dequeues that follow.
 */
using Lattix.MessageQueue;

namespace Lattix.Ads.Network;

/// <summary>The ad network of this machine. It fills its buffers with house ads, which play in the game's window.</summary>
public sealed class LocalAdNetwork(IThreadingUtil threadingUtil, MessageQueueManager messages) : IAdNetwork
{
    internal const string AdapterName = "LocalAdapter";

    private const int NotStartedCode = 1;
    private const float LoadSeconds = 0.2f;
    private const float RetrySeconds = 30f;

    private readonly Dictionary<string, AdBuffer> buffers = [];
    private int loadedCount;

    /// <summary>While set, no ad loads.</summary>
    public AdError? LoadFailure { get; set; }

    /// <summary>While set, loaded ads fail to open.</summary>
    public AdError? ShowFailure { get; set; }

    /// <summary>
    /// Deferred so that the report comes after Start has returned, as a real network's would.
    /// </summary>
    public void Start(Action<IReadOnlyList<AdapterStatus>> started) =>
        threadingUtil.RunLater(() => started([new AdapterStatus(AdapterName, IsReady: true, "")]));

    public void Preload(string adUnitID, AdFormat format, uint bufferSize, AdPreloadCallbacks callbacks)
    {
        // A second call for the same ad unit replaces its buffer; loads still running fill the old
        // one, which DequeueAd no longer reads.
        var buffer = buffers[adUnitID] = new AdBuffer(format, callbacks);
        for (var i = 0; i < bufferSize; i++)
            LoadInto(buffer, LoadSeconds);
    }

    /// <summary>
    /// An unknown ad unit compares null with 0, which gives false.
    /// </summary>
    public bool IsAdAvailable(string adUnitID) => buffers.GetValueOrDefault(adUnitID)?.Ready.Count > 0;

    public IFullScreenAd? DequeueAd(string adUnitID)
    {
        if (!buffers.TryGetValue(adUnitID, out var buffer) || !buffer.Ready.TryDequeue(out var response))
            return null;

        // Raised only when the last ready ad is taken: with two ready, the second dequeue raises
        // it and the first does not.
        if (buffer.Ready.Count == 0)
            buffer.Callbacks.Exhausted();
        // One load for each ad taken keeps ready and loading ads together at the buffer size.
        LoadInto(buffer, LoadSeconds);
        // ShowFailure is read now, so a later change does not affect this ad.
        return new LocalAd(response, buffer.Format, ShowFailure, threadingUtil, messages);
    }

    public void OpenAdInspector(Action<AdError?> closed)
    {
        if (buffers.Count == 0)
        {
            closed(new AdError(NotStartedCode, "No ad unit has been loaded yet."));
            return;
        }

        var units = buffers.Select(static unit => $"{unit.Key} ({unit.Value.Format}): {unit.Value.Ready.Count} ready");
        var report = string.Join('\n', [$"Adapter: {AdapterName}", .. units, $"Last load: {LoadFailure?.Message ?? "OK"}"]);
        messages.GameMessages.QueueMessage(new DialogMessage(report, "Ad Inspector", "OK", no: null, cancel: null), _ => closed(null));
    }

    private void LoadInto(AdBuffer buffer, float delaySeconds) => threadingUtil.RunLater(() => FinishLoad(buffer), delaySeconds);

    private void FinishLoad(AdBuffer buffer)
    {
        // Checked when the delay ends, not when the load was scheduled. While it stays set, each
        // slot reports a failure and tries again every 30 seconds.
        if (LoadFailure is { } error)
        {
            buffer.Callbacks.Failed(error);
            LoadInto(buffer, RetrySeconds);
            return;
        }

        // The count is shared by all buffers and raised first, so the first ID is local-1.
        var response = new AdResponseInfo($"local-{++loadedCount}", AdapterName, "House Ads");
        buffer.Ready.Enqueue(response);
        // Called after the ad is queued, so that a listener already finds it available.
        buffer.Callbacks.Preloaded(response);
    }

    private sealed record AdBuffer(AdFormat Format, AdPreloadCallbacks Callbacks)
    {
        public Queue<AdResponseInfo> Ready { get; } = [];
    }
}
