/*
 * Stores each entry under its name together with the time of writing. Both readers go through
 * GetEntry, which decides by age whether the entry counts, and the entry then turns itself into
 * bytes or UTF-8 text as asked. Writing a name again replaces the entry and restarts its age,
 * while reading leaves the age as it was.
 */
using System.Text;
using Lattix.Util.Time;

namespace Lattix.Util.Files;

/// <summary>Keeps files in memory, for one thread.</summary>
public sealed class InMemoryCache(ITimeSource timeSource) : IFileCache
{
    private readonly Dictionary<string, CacheEntry> cache = [];

    public void CacheFile(string fileName, byte[]? bytes) => cache[fileName] = new CacheEntry(bytes, null, timeSource.Now);

    public void CacheFile(string fileName, string? text) => cache[fileName] = new CacheEntry(null, text, timeSource.Now);

    public bool FileIsCached(string fileName) => cache.ContainsKey(fileName);

    public byte[]? GetFile(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false) =>
        GetEntry(fileName, staleSpan, deleteIfStale)?.GetBytes();

    public string? GetFileString(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false) =>
        GetEntry(fileName, staleSpan, deleteIfStale)?.GetString();

    public void DeleteFile(string fileName) => cache.Remove(fileName);

    public void CleanCache(TimeSpan staleSpan, string? subPath = null)
    {
        // Removing from a Dictionary does not invalidate its running enumeration in modern .NET,
        // so no copy of the names is needed; adding here would.
        foreach (var (name, entry) in cache)
        {
            // A span of zero or less clears entries of any age.
            var isStale = staleSpan <= TimeSpan.Zero || timeSource.Now - entry.Time > staleSpan;
            if (isStale && name.StartsWith(subPath ?? "", StringComparison.Ordinal))
                cache.Remove(name);
        }
    }

    private CacheEntry? GetEntry(string fileName, TimeSpan? staleSpan, bool deleteIfStale)
    {
        // On a miss, entry is null, so the same return serves it. An age equal to the span is
        // already stale: after 10 minutes, a span of 10 minutes gives null.
        if (!cache.TryGetValue(fileName, out var entry) || staleSpan is null || timeSource.Now - entry.Time < staleSpan)
            return entry;

        if (deleteIfStale)
            cache.Remove(fileName);
        return null;
    }

    /// <summary>Holds bytes or a text, whichever was asked for last.</summary>
    private sealed class CacheEntry(byte[]? bytes, string? text, DateTime time)
    {
        public DateTime Time => time;

        public byte[]? GetBytes()
        {
            // The converted form replaces the other, so at most one of the two is set and repeated
            // reads of one kind convert once.
            if (text is not null)
                (bytes, text) = (Encoding.UTF8.GetBytes(text), null);
            return bytes;
        }

        public string? GetString()
        {
            if (bytes is not null)
                (text, bytes) = (Encoding.UTF8.GetString(bytes), null);
            return text;
        }
    }
}
