using Engine.Json;

namespace Engine.Assets;

/// <summary>Downloads the bundles that the catalogue lists and this machine lacks.</summary>
public sealed class ContentDownloads
{
    private readonly World world;
    private readonly KeptCatalog keptCatalog;

    internal ContentDownloads(World world)
    {
        this.world = world;
        Cache = new ContentCache(Path.Combine(world.Platform.TemporaryCachePath, "content"));
        keptCatalog = new KeptCatalog(Path.Combine(world.Platform.TemporaryCachePath, "content-catalog.txt"));
    }

    public ContentCache Cache { get; }

    /// <summary>Null until one is loaded; nothing needs a download then.</summary>
    public ContentCatalog? Catalog { get; private set; }

    /// <summary>Rewrites each download address before it is used.</summary>
    public Func<string, string>? AddressTransform { get; set; }

    /// <summary>
    /// Loads a catalogue in place of the current one. The file at an address never changes, so it is downloaded only once.
    /// </summary>
    public ContentHandle<ContentCatalog> LoadCatalogAsync(string address) =>
        new(async _ => Catalog = keptCatalog.Read(address) ?? await FetchCatalogAsync(address), static _ => { });

    /// <summary>The number of bytes that must still be downloaded for the keys.</summary>
    public ContentHandle<long> GetSizeAsync(params IReadOnlyCollection<string> keys) =>
        new(
            async _ =>
            {
                await AskAsync(keys);
                MarkUsed(keys);
                return FindMissing(keys).Sum(bundle => bundle.Size);
            },
            static _ => { }
        );

    /// <summary>Downloads everything that the keys need, and returns the number of bytes.</summary>
    public ContentHandle<long> DownloadAsync(params IReadOnlyCollection<string> keys) =>
        new(
            async progress =>
            {
                await AskAsync(keys);
                await CompleteAsync(keys, progress);
                return progress.Status.DownloadedBytes;
            },
            static _ => { }
        );

    /// <summary>The bytes of the first bundle of a key; null unless a catalogue lists it and it is on this machine.</summary>
    public Stream? OpenIfDownloaded(string key) =>
        Catalog?.FindBundles([key]).FirstOrDefault() is { } bundle && Cache.Contains(bundle) ? Cache.Open(bundle) : null;

    internal async Task CompleteAsync(IReadOnlyCollection<string> keys, DownloadProgress progress)
    {
        var missing = FindMissing(keys);
        progress.Expect(missing.Sum(bundle => bundle.Size));
        foreach (var bundle in missing)
        {
            using var response = await world.Http.GetAsync(Transform(bundle.Address), HttpCompletionOption.ResponseHeadersRead);
            await using var body = await response.EnsureSuccessStatusCode().Content.ReadAsStreamAsync();
            await Cache.StoreAsync(bundle, body, progress);
        }

        MarkUsed(keys);
    }

    internal async Task<object> FetchAsync(ContentLocation location) =>
        location.Provider.Convert(location.Kind, await FetchTextAsync(location.Address));

    private async Task<ContentCatalog> FetchCatalogAsync(string address)
    {
        var json = await FetchTextAsync(address);
        var catalog = JsonRecord.Read<ContentCatalog>(json);

        // Any JSON object reads as an empty catalogue, also a server's error message.
        if (catalog.Keys.Count > 0)
            keptCatalog.Write(address, json);
        return catalog;
    }

    private async Task AskAsync(IReadOnlyCollection<string> keys)
    {
        foreach (var key in keys)
            await world.Content.AskAsync(key);
    }

    /// <summary>Keeps what the game still asks for from expiring in the cache.</summary>
    private void MarkUsed(IReadOnlyCollection<string> keys)
    {
        foreach (var bundle in Catalog?.FindBundles(keys).Where(Cache.Contains) ?? [])
            Cache.MarkUsed(bundle);
    }

    private ContentBundle[] FindMissing(IReadOnlyCollection<string> keys) =>
        Catalog is null ? [] : [.. Catalog.FindBundles(keys).Where(bundle => !Cache.Contains(bundle))];

    private async Task<string> FetchTextAsync(string address)
    {
        var target = Transform(address);
        return target.StartsWith("http", StringComparison.OrdinalIgnoreCase)
            ? await world.Http.GetStringAsync(target)
            : await File.ReadAllTextAsync(target);
    }

    private string Transform(string address) => AddressTransform?.Invoke(address) ?? address;
}
