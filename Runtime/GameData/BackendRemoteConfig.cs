using System.Net;
using Engine.Json;
using Engine.Platform;

namespace Lattix.GameData;

/// <inheritdoc/>
public sealed class BackendRemoteConfig : IBackendRemoteConfig
{
    private const string FileName = "RemoteConfig.json";

    private static readonly TimeSpan FetchTimeout = TimeSpan.FromSeconds(15);

    private readonly RemoteConfigSettings settings;
    private readonly string path = Path.Combine(World.Current.Platform.PersistentDataPath, FileName);
    private Dictionary<string, string> defaults = [];
    private Dictionary<string, string> active = [];
    private Dictionary<string, string>? fetched;

    public BackendRemoteConfig(RemoteConfigSettings settings)
    {
        this.settings = settings;
        if (File.Exists(path) && JsonText.TryParseMap(PatientFile.ReadText(path)) is { } remembered)
            active = ToTexts(remembered);
    }

    public IEnumerable<string> Keys => active.Keys.Union(defaults.Keys);

    public DateTime LastFetchTime { get; private set; }

    public RemoteConfigFetchStatus LastFetchStatus { get; private set; } = RemoteConfigFetchStatus.Pending;

    public RemoteConfigFailureReason LastFetchFailureReason { get; private set; }

    public DateTime ThrottledEndTime { get; private set; }

    public string? GetValue(string key) => active.GetValueOrDefault(key) ?? defaults.GetValueOrDefault(key);

    public void SetDefaults(IDictionary<string, object?> defaults) => this.defaults = ToTexts(defaults);

    public async Task FetchAsync()
    {
        LastFetchStatus = RemoteConfigFetchStatus.Pending;
        LastFetchFailureReason = await TryFetchAsync();
        LastFetchStatus =
            LastFetchFailureReason == RemoteConfigFailureReason.Invalid ? RemoteConfigFetchStatus.Success : RemoteConfigFetchStatus.Failure;
    }

    public void Activate()
    {
        if (fetched is null)
            return;

        active = fetched;
        fetched = null;
        AtomicFile.WriteText(path, JsonText.Write(active));
    }

    private static Dictionary<string, string> ToTexts(IEnumerable<KeyValuePair<string, object?>> values) =>
        values
            .Where(entry => entry.Value is not null)
            .ToDictionary(entry => entry.Key, entry => entry.Value as string ?? JsonText.Write(entry.Value));

    /// <returns>Why it failed; <see cref="RemoteConfigFailureReason.Invalid"/> when it did not.</returns>
    private async Task<RemoteConfigFailureReason> TryFetchAsync()
    {
        try
        {
            using var timeout = new CancellationTokenSource(FetchTimeout, World.Time);
            using var response = await World.Current.Http.GetAsync(settings.KeysAddress, timeout.Token);
            if (response.StatusCode == HttpStatusCode.TooManyRequests)
            {
                ThrottledEndTime = World.Time.GetUtcNow().UtcDateTime + (response.Headers.RetryAfter?.Delta ?? TimeSpan.Zero);
                return RemoteConfigFailureReason.Throttled;
            }

            var text = await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync(timeout.Token);
            fetched = ToTexts(JsonText.Parse(text) as JsonMap ?? throw new FormatException("It is no JSON object."));
            LastFetchTime = World.Time.GetUtcNow().UtcDateTime;
            return RemoteConfigFailureReason.Invalid;
        }
        catch (FormatException mistake)
        {
            Log.E($"The remote configuration from {settings.KeysAddress} cannot be read. {mistake.Message}");
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            Log.W($"The remote configuration cannot be fetched. {failure.Message}");
        }

        return RemoteConfigFailureReason.Error;
    }
}
