using System.Collections.Concurrent;
using Engine.Json;
using Engine.Platform;

namespace PDLX.Server.Support;

/// <summary>Keeps requests and their files in a folder: "Requests" holds a file for each request, "Files" the attachments by their keys.</summary>
public sealed class SupportStore
{
    private readonly ConcurrentDictionary<string, string> ticketsByKey = new();
    private readonly string requests;
    private readonly string files;

    public SupportStore(string folder)
    {
        requests = Directory.CreateDirectory(Path.Combine(folder, "Requests")).FullName;
        files = Directory.CreateDirectory(Path.Combine(folder, "Files")).FullName;
    }

    /// <summary>The requests that have come in, the oldest first.</summary>
    public IEnumerable<JsonMap> Requests =>
        Directory
            .GetFiles(requests)
            .Order(StringComparer.Ordinal)
            .Select(path => JsonText.TryParseMap(File.ReadAllText(path)))
            .OfType<JsonMap>();

    /// <returns>Where the file will lie, and what entitles to put it there, once.</returns>
    public (string Key, string Ticket) Reserve(string fileName)
    {
        var key = $"{Guid.NewGuid():N}-{fileName}";
        var ticket = Guid.NewGuid().ToString("N");
        ticketsByKey[key] = ticket;
        return (key, ticket);
    }

    /// <returns>False without a valid ticket.</returns>
    public async Task<bool> KeepFileAsync(string key, string ticket, Stream content, CancellationToken cancellationToken)
    {
        // Only keys that were given out pass, so none can name a place outside the folder.
        if (!ticketsByKey.TryRemove(KeyValuePair.Create(key, ticket)))
            return false;

        await using var file = File.Create(PathOf(key));
        await content.CopyToAsync(file, cancellationToken);
        return true;
    }

    public bool HasFile(string key) => key == Path.GetFileName(key) && File.Exists(PathOf(key));

    public byte[] ReadFile(string key) => File.ReadAllBytes(PathOf(key));

    public void KeepRequest(JsonMap request) =>
        AtomicFile.WriteText(Path.Combine(requests, $"{DateTime.UtcNow:yyyyMMdd-HHmmss-fffffff}.json"), JsonText.Write(request, "  "));

    private string PathOf(string key) => Path.Combine(files, key);
}
