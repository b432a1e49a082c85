/*
 * Splits the hosted keys by prefix into boolean flags and text settings, and hands the settings on
 * as a JsonMap of overrides. Refresh reads and reports the values at hand first, then starts a
 * fetch unless one is under way. The fetch runs through FetchAsync and FetchAndActivateAsync,
 * after which ReadKeys runs again and ReportResult passes on what it found. ReadKeys fills the
 * same two dictionaries that Flags and Configs expose, so their readers see changes in place. The
 * state field keeps fetches from overlapping.
 */
using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Net;
using Lattix.Util.Notifications;

namespace Lattix.GameData;

/// <summary>
/// Sorts the remote keys into flags, test values and settings. Cached values are applied at once, and fresh ones when they arrive.
/// </summary>
public sealed class RemoteConfigFetcher(
    IBackendRemoteConfig remoteConfig,
    IBackendInitialization backend,
    ConfigManager configManager,
    GameplayConfigurationConstantsManager constantsManager,
    NotificationCenter notificationCenter
) : BaseRemoteConfigFetcher(configManager, notificationCenter)
{
    public const string FlagPrefix = "flag_";

    /// <summary>The prefix of keys that apply only while test values are enabled. They then override the keys without the prefix.</summary>
    public const string TestPrefix = "test_";

    private static readonly string[] Yes = ["1", "true", "t", "yes", "y", "on"];
    private static readonly string[] No = ["0", "false", "f", "no", "n", "off", ""];

    private readonly Dictionary<string, bool> flags = [];
    private readonly Dictionary<string, string> configs = [];
    private RemoteConfigFetchState state;

    public override IReadOnlyDictionary<string, bool> Flags => flags;

    public override IReadOnlyDictionary<string, string> Configs => configs;

    public override RemoteConfigFetchState ConfigFetchState => state;

    public override RemoteConfigFailureReason LastFetchFailureReason => remoteConfig.LastFetchFailureReason;

    public override RemoteConfigFetchStatus LastFetchStatus => remoteConfig.LastFetchStatus;

    /// <summary>Does nothing before the hosted services have started.</summary>
    public override void Refresh()
    {
        if (!backend.BackendInitialized)
            return;

        ReportCachedResult(ReadKeys());
        // FetchAsync sets the state to Fetching before its first await, so a second Refresh during
        // a fetch reports the cached values again but does not start another fetch.
        if (state is not (RemoteConfigFetchState.Fetching or RemoteConfigFetchState.Applying))
            AsyncUtil.FireAndForget(FetchAsync());
    }

    public override IEnumerable<string> GetKeys() => remoteConfig.Keys;

    public override string? GetStringValue(string key) => remoteConfig.GetValue(key);

    public override Task SetDefaultsAsync(IDictionary<string, object?> entries)
    {
        remoteConfig.SetDefaults(entries);
        return Task.CompletedTask;
    }

    private async Task FetchAsync()
    {
        try
        {
            await FetchAndActivateAsync();
        }
        catch (Exception failure)
        {
            Log.W($"Something went wrong when applying the Remote Config. {LastFetchFailureReason}", logToCrashReport: true);
            Log.Ex(failure, logToCrashReport: true);
            state = RemoteConfigFetchState.Fail;
        }

        // Refills flags and configs before the report, so both are up to date when ReportResult
        // runs.
        var fresh = ReadKeys();
        state = RemoteConfigFetchState.Success;
        ReportResult(fresh);
    }

    private async Task FetchAndActivateAsync()
    {
        state = RemoteConfigFetchState.Fetching;
        Log.D("BackendRemoteConfig.FetchAndActivateAsync starting.", logToCrashReport: true);
        await remoteConfig.FetchAsync();
        Log.D(DescribeFetch(), logToCrashReport: true);
        // Task.Delay throws on negative spans, so a negative constant counts as 0. During the
        // delay the state is still Fetching and the new values are not activated yet.
        await Task.Delay(
            TimeSpan.FromSeconds(Math.Max(0, constantsManager.Constants.RemoteConfigFetcherArtificialDelaySeconds)),
            World.Time
        );

        state = RemoteConfigFetchState.Applying;
        if (LastFetchStatus == RemoteConfigFetchStatus.Failure)
            Log.W($"Fetch failed: {LastFetchFailureReason}. Using cached remote config if one exists.", logToCrashReport: true);
        // A failed fetch status is only logged, so activation follows in that case too. It has to
        // come before FetchAsync reads the keys again.
        remoteConfig.Activate();
    }

    private string DescribeFetch()
    {
        var text =
            $"FetchAndActivateAsync completed\n\tFetchTime: {remoteConfig.LastFetchTime}\n\tLastFetchStatus: {LastFetchStatus}\n"
            + $"\tLastFetchFailureReason: {LastFetchFailureReason}\n";
        return LastFetchFailureReason == RemoteConfigFailureReason.Throttled
            ? $"{text}\tThrottledEndTime: {remoteConfig.ThrottledEndTime}\n"
            : text;
    }

    private JsonMap ReadKeys()
    {
        var overrides = new JsonMap();
        var testKeys = new List<string>();
        var keys = GetKeys().ToArray();
        foreach (var key in keys)
            Try("key", key, () => Sort(key));

        // Test keys wait until all plain keys are in, so the order in which the service lists them
        // does not matter. With price = 3 and test_price = 5, configs["price"] ends as "5"; with
        // test values disabled it stays "3".
        if (constantsManager.Constants.UseBackendTestParams)
        {
            foreach (var key in testKeys)
                Try("test key", key, () => AddConfig(overrides, key[TestPrefix.Length..], GetStringValue(key)!));
        }

        Log.D($"{keys.Length} remote config keys processed", logToCrashReport: true);
        return overrides;

        void Sort(string key)
        {
            // The ordinal comparison makes the prefixes case-sensitive. A flag keeps its prefix as
            // part of its key in flags. If its value is null, ToFlag throws, Try logs that, and
            // the flag keeps its earlier value.
            if (key.StartsWith(FlagPrefix, StringComparison.Ordinal))
                flags[key] = ToFlag(key, GetStringValue(key)!);
            else if (key.StartsWith(TestPrefix, StringComparison.Ordinal))
                testKeys.Add(key);
            else
                AddConfig(overrides, key, GetStringValue(key)!);
        }
    }

    /// <summary>Runs the step for one key, so that its failure does not affect the others.</summary>
    private static void Try(string kind, string key, Action add)
    {
        try
        {
            add();
        }
        catch (Exception failure)
        {
            Log.W($"Something went wrong when adding {kind}: {key} : {failure}", logToCrashReport: true);
        }
    }

    private static bool ToFlag(string key, string value)
    {
        // Case does not matter but spaces do: "ON" gives true, while " on" is in neither list, so
        // it logs an error and gives false.
        var word = value.ToLowerInvariant();
        if (!Yes.Contains(word) && !No.Contains(word))
            Log.E($"Failed to convert flag {key} to boolean with config value: {value}");
        return Yes.Contains(word);
    }

    private void AddConfig(JsonMap overrides, string key, string value)
    {
        // The raw text is stored first, so it stays in configs even if AddToDictionary throws.
        configs[key] = value;
        BackendRemoteConfigUtil.AddToDictionary(overrides, key, value);
    }
}
