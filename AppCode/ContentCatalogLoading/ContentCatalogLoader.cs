/*
 * Finds the release to use and loads its catalogue, falling back to the release in the preferences
 * when the badge request gives nothing valid. LoadCatalogAsync awaits the shared badge fetch, lets
 * ChooseRelease pick the fresh or cached release, and hands that to LoadRemoteCatalogAsync. Once
 * the catalogue is loaded, a ContentUrlTransform pins later badge addresses to the same release.
 * The badge response also serves as a source of server time when no usable one is known yet.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Engine.Web;
using Lattix.Support;
using Lattix.Util.Time;

namespace PDLX.ContentCatalogLoading;

/// <summary>One load of the catalogue: asks which release the badge points at, then loads that release's catalogue.</summary>
public sealed class ContentCatalogLoader
{
    public const string ServerTimeSource = "ContentCatalogBadge";

    /// <summary>How long a launch waits for the badge when a cached one is available.</summary>
    private const int CachedBadgeTimeoutSeconds = 5;

    /// <summary>
    /// Longer than the wait with a cached badge, because without one a failed fetch leaves no
    /// release to load.
    /// </summary>
    private const int FirstBadgeTimeoutSeconds = 60;

    private readonly ContentCatalogConfiguration configuration;
    private readonly BadgeInfoCache cache;
    /// <summary>
    /// Holds the one fetch together with its result, even a null one, so this loader does not ask
    /// again. A retry needs a new loader.
    /// </summary>
    private Task<BadgeInfo?>? badgeFetch;

    public ContentCatalogLoader(ContentCatalogConfiguration configuration)
    {
        ArgumentNullException.ThrowIfNull(configuration);
        this.configuration = configuration;
        // An empty badge ID throws here, in the BadgeInfoCache constructor, before IsValid is
        // consulted.
        cache = new BadgeInfoCache(configuration.ContentBadgeID);
        IssueManager.Instance.TrackIssue(ContentCatalogIssueType);
    }

    public static IssueType ContentCatalogIssueType { get; } = new("ContentCatalog", 0x40000, logToCrashReport: false);

    /// <summary>Fetches the badge, once for all callers.</summary>
    /// <returns>Null when the service gave no usable answer.</returns>
    public Task<BadgeInfo?> InitializeAsync() => badgeFetch ??= FetchBadgeInfoAsync();

    /// <returns>False when there is no catalogue.</returns>
    public async Task<bool> LoadCatalogAsync()
    {
        var fresh = await InitializeAsync();
        if (!configuration.IsValid())
        {
            DebugLog("Content catalog configuration is invalid. Cannot load catalog.");
            return false;
        }

        DebugLog($"Loading content catalog. Configuration: {configuration.GetConfigurationSummary()}");
        try
        {
            // Without a release the load ends as false and no catalogue is requested.
            return ChooseRelease(fresh) is { } release && await LoadRemoteCatalogAsync(release);
        }
        catch (Exception failure)
        {
            DebugLog($"Exception occurred while loading content catalog: {failure}");
            return false;
        }
    }

    internal static void DebugLog(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string file = "",
        [CallerLineNumber] int line = 0
    ) => IssueManager.LogIssue(ContentCatalogIssueType, message, error: false, caller, file, line);

    internal static void Warn(string message)
    {
        DebugLog(message);
        Log.W(message);
    }

    private static void TryUpdateServerTimeFromResponse(WebTransfer response, long clientReferenceRealtime)
    {
        // Either sign of an earlier server time counts, but the time is kept only if the current
        // guess also reaches FirstYear. A guess before that year is replaced.
        var hasHeardServer = TimeUtil.BootTime != 0 || TimeManager.Instance.HasServerTime();
        if (hasHeardServer && TimeUtil.BestGuessCurrentDateTime.Year >= TimeManager.FirstYear)
        {
            DebugLog("Server time already fetched at least once; not overwriting it with the content badge response time.");
            return;
        }

        var (date, age) = (response.GetHeader("date"), response.GetHeader("age"));
        if (!DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var sent))
        {
            DebugLog($"Could not derive server time from badge response headers (date: '{date}', age: '{age}').");
            return;
        }

        // The age header says how long the answer sat in a cache, so it is added to the date: sent
        // at 12:00:00 with age 30 gives 12:00:30. A missing, unreadable or negative age counts as
        // 0.
        var ageSeconds = int.TryParse(age, CultureInfo.InvariantCulture, out var seconds) ? Math.Max(0, seconds) : 0;
        // The long factor keeps the product from overflowing, since an int of milliseconds ends at
        // about 24 days.
        var serverTime = sent.ToUnixTimeMilliseconds() + (ageSeconds * 1000L);
        TimeManager.Instance.LearnServerTime(serverTime, clientReferenceRealtime, ServerTimeSource);
        DebugLog($"Set server time from content badge response: {serverTime} ms since epoch (source: {ServerTimeSource}).");
    }

    /// <summary>Null for an answer that is not JSON, such as a proxy's error page; the cached badge then serves.</summary>
    private static BadgeInfo? ReadBadge(string answer)
    {
        try
        {
            return BadgeInfo.FromJson(answer);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private async Task<BadgeInfo?> FetchBadgeInfoAsync()
    {
        DebugLog($"Fetching badge info from: {configuration.BadgeInfoURL}");
        using var request = new WebTransfer(configuration.BadgeInfoURL)
        {
            TimeoutSeconds = cache.HasBadgeInfo ? CachedBadgeTimeoutSeconds : FirstBadgeTimeoutSeconds,
        };
        await request.Send();
        if (request.Result != WebResult.Success)
        {
            DebugLog($"Failed to get badge info: {request.Error}");
            return null;
        }

        // The elapsed time is read right after the response, so that it belongs to the same moment
        // as the server time. This comes before the badge is parsed, so an unusable body can still
        // supply the time.
        TryUpdateServerTimeFromResponse(request, TimeManager.GetElapsedRealtime());
        // Only the release ID is required here. ChooseRelease applies the full IsValid test, so a
        // badge with an ID but release number 0 passes here and still leads to the cached one.
        if (ReadBadge(request.Text) is { ReleaseId.Length: > 0 } badge)
            return badge;

        DebugLog("Badge info response was invalid or missing release ID.");
        return null;
    }

    private BadgeInfo? ChooseRelease(BadgeInfo? fresh)
    {
        if (fresh is { IsValid: true })
        {
            DebugLog($"Fresh badge info retrieved: {fresh}");
            // Each valid fresh badge replaces the stored one, so the fallback is the release last
            // seen by a successful fetch.
            cache.StoreBadgeInfo(fresh);
            return fresh;
        }

        DebugLog("Failed to fetch fresh badge information, attempting to use cached data...");
        var cached = cache.GetCachedBadgeInfo();
        DebugLog(
            cached is null
                ? "No valid badge information available (fresh or cached). Cannot load catalog."
                : $"Using cached badge info as fallback: {cached}"
        );
        return cached;
    }

    private async Task<bool> LoadRemoteCatalogAsync(BadgeInfo release)
    {
        var transform = new ContentUrlTransform(configuration);
        // The transform must know its release before it is registered, or it would return badge
        // addresses unchanged.
        transform.SetCurrentBadgeInfo(release);
        var address = configuration.GetContentURL(configuration.ContentCatalogName, release.ReleaseId);
        DebugLog($"Loading remote content catalog from: {address}");
        var load = World.Current.Content.Downloads.LoadCatalogAsync(address);
        await load.Completion;
        if (load.Result is not { } catalog)
        {
            DebugLog($"Failed to load content catalog. {load.Error}");
            return false;
        }

        DebugLog($"Remote content catalog loaded successfully with {catalog.Keys.Count} entries.");
        // Registered only after the catalogue has loaded, so a failed load leaves the transform of
        // an earlier load in place.
        transform.RegisterTransform();
        return true;
    }
}
