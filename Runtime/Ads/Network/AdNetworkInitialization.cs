/*
 * Starts the ad network, has it preload each configured ad unit once, and passes buffer changes on
 * to the listeners. Initialize sets up two triggers for Preload, the network's start report and a
 * timer, and hasStartedPreload lets only the first one act. The network's callbacks may come on
 * any thread, so work for listeners, analytics and crash keys is moved to the main thread.
 */
using Lattix.Analytics;

namespace Lattix.Ads.Network;

/// <summary>Is told on the main thread how the buffer of an ad unit changes.</summary>
public interface IAdNetworkPreloadListener
{
    void AdAvailable();

    void AdExhausted();
}

/// <summary>Starts the ad network and the preloading of the game's ad units.</summary>
public sealed class AdNetworkInitialization(IAdNetwork network, IThreadingUtil threadingUtil)
{
    private IReadOnlyList<AdNetworkAdPoint> adPoints = [];
    private bool hasStartedPreload;

    /// <param name="preloadWaitSeconds">Preloading starts after this time even if the network has not reported its start.</param>
    public void Initialize(IReadOnlyList<AdNetworkAdPoint> adPointConfigs, float preloadWaitSeconds)
    {
        // Stored before the network starts, since Preload reads it once the start is reported.
        adPoints = adPointConfigs;
        network.Start(OnStarted);
        threadingUtil.RunOnEngineMainThread(Preload, preloadWaitSeconds);
    }

    private static void LogAds(string message) => IssueManager.LogIssue(IssueType.Ads, message);

    private void OnStarted(IReadOnlyList<AdapterStatus> adapters)
    {
        // An adapter that is not ready is only logged; preloading goes ahead regardless.
        foreach (var adapter in adapters)
        {
            Log.D(
                adapter.IsReady
                    ? $"Adapter {adapter.Name} initialization succeeded."
                    : $"Adapter {adapter.Name} initialization failed. Description: {adapter.Description}"
            );
        }

        threadingUtil.RunOnEngineMainThread(Preload);
    }

    private void Preload()
    {
        // Both triggers run this on the main thread, so a plain flag is enough.
        if (hasStartedPreload)
            return;

        hasStartedPreload = true;
        // Where points share an ad unit ID, the first one decides the format, buffer size and
        // listener. Two points for one unit with sizes 2 and 5 give a buffer of 2.
        foreach (var point in adPoints.DistinctBy(static point => point.AdUnitID))
            Preload(point);
    }

    private void Preload(AdNetworkAdPoint point)
    {
        LogAds($"Preloading {point.Format} ad unit: {point.AdUnitID}");
        // A configured point must be Interstitial or Rewarded; Banner and the other formats throw.
        if (point.Format is not (AdFormat.Interstitial or AdFormat.Rewarded))
            throw new ArgumentOutOfRangeException(nameof(point), point.Format, "Ads of this format cannot be preloaded.");

        var callbacks = new AdPreloadCallbacks(
            response => OnPreloaded(point, response),
            error => OnPreloadFailed(point, error),
            () => OnExhausted(point)
        );
        network.Preload(point.AdUnitID, point.Format, point.BufferSize, callbacks);
    }

    private void OnPreloaded(AdNetworkAdPoint point, AdResponseInfo? response)
    {
        LogAds(
            $"Preload ad for ad unit ID {point.AdUnitID} ({point.Format}) with ad network {response?.AdapterName ?? "null"} is available."
        );
        // A point without a listener is still preloaded, and only its notice is dropped.
        threadingUtil.RunOnEngineMainThread(() => point.PreloadListener?.AdAvailable());
    }

    private void OnPreloadFailed(AdNetworkAdPoint point, AdError error)
    {
        LogAds($"Failed to preload ad for ad type {point.Format}. Code: {error.Code}. Message: {error.Message}");
        threadingUtil.RunOnEngineMainThread(() =>
        {
            LattixAnalyticsEvents.AdFailedToPreload("Rewarded", error.Code, error.Message);
            // These keys go with later crash reports, and each new failure overwrites them.
            CrashReporter.SetCustomKey("Ad error message", error.Message);
            CrashReporter.SetCustomKey("Ad error code", $"{error.Code}");
            CrashReporter.SetCustomKey("Ad type", point.Format.ToString());
        });
    }

    private void OnExhausted(AdNetworkAdPoint point)
    {
        LogAds($"Preload ad for ad unit ID {point.AdUnitID} ({point.Format}) is exhausted.");
        threadingUtil.RunOnEngineMainThread(() => point.PreloadListener?.AdExhausted());
    }

    /// <param name="BufferSize">How many ads the network keeps ready.</param>
    public sealed record AdNetworkAdPoint(string AdUnitID, AdFormat Format, uint BufferSize, IAdNetworkPreloadListener? PreloadListener);
}
