using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Engine.Platform;
using Lattix.Util.Time;

namespace Lattix.Util.Files;

/// <summary>
/// Keeps files in a folder, and when each was cached in an index beside them. Names may contain folders but lead nowhere
/// outside.
/// </summary>
[SuppressMessage("Security", "CA5351", Justification = "MD5 serves as a checksum and for file names, not for secrecy.")]
public sealed class FileCache(string cacheLocation, ITimeSource timeSource) : IFileCache
{
    private const string IndexName = "_cacheTimeFile";

    /// <summary>A time such as 2024-03-05T14:07:09.1234567Z and a blank; the file's name follows.</summary>
    private const int TimestampLength = 29;

    private static readonly DateTime MaxDateTime = DateTime.SpecifyKind(DateTime.MaxValue, DateTimeKind.Utc);
    private static readonly DateTime MinDateTime = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    private readonly string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(cacheLocation));
    private readonly Lock fileLock = new();

    private string IndexPath => Path.Combine(root, IndexName);

    public void CacheFile(string fileName, byte[]? bytes)
    {
        if (bytes is null or [])
            return;

        var path = GetPath(fileName);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        AtomicFile.WriteBytes(path, bytes);
        UpdateCacheTime(fileName);
    }

    public void CacheFile(string fileName, string? text) => CacheFile(fileName, Encoding.UTF8.GetBytes(text ?? ""));

    public bool FileIsCached(string fileName) => File.Exists(GetPath(fileName));

    public byte[]? GetFile(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false)
    {
        var path = GetPath(fileName);
        if (!File.Exists(path))
            return null;
        if (GetCacheTime(fileName) > GetStaleTime(staleSpan))
            return File.ReadAllBytes(path);

        if (deleteIfStale)
            File.Delete(path);
        return null;
    }

    public string? GetFileString(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false) =>
        GetFile(fileName, staleSpan, deleteIfStale) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>The MD5 digest of a file's contents in small letters.</summary>
    public string? GetFileHash(string fileName)
    {
        var path = GetPath(fileName);
        return File.Exists(path) ? Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(path))) : null;
    }

    public void DeleteFile(string fileName)
    {
        var path = GetPath(fileName);
        if (!File.Exists(path))
            return;

        File.Delete(path);
        ClearTimeEntry(fileName);
    }

    /// <inheritdoc/>
    /// <param name="subPath">Looks only into this folder.</param>
    public void CleanCache(TimeSpan staleSpan, string? subPath = null)
    {
        CleanDirectory(string.IsNullOrWhiteSpace(subPath) ? root : GetPath(subPath), GetStaleTime(staleSpan));
        if (File.Exists(IndexPath) && Directory.GetFileSystemEntries(root).Length == 1)
            Directory.Delete(root, recursive: true);
    }

    private static string CleanFileName(string fileName) => fileName.Replace('\\', '/').Trim('/', ' ', '\n', '\r', '\t');

    /// <exception cref="ArgumentException">The name leads out of the cache or would damage its index.</exception>
    private string GetPath(string fileName)
    {
        var name = CleanFileName(fileName);
        var path = Path.GetFullPath(Path.Combine(root, name));
        var isInside = path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        if (!isInside || path == IndexPath || name.AsSpan().ContainsAny('\r', '\n'))
            throw new ArgumentException($"A file of the cache cannot be called '{fileName}'.", nameof(fileName));

        return path;
    }

    private void UpdateCacheTime(string fileName)
    {
        lock (fileLock)
        {
            var index = FindCacheTimeEntry(fileName, out var lines);
            if (index >= 0)
                lines.RemoveAt(index);
            lines.Insert(0, $"{timeSource.Now:o} {CleanFileName(fileName)}");
            File.WriteAllLines(IndexPath, lines);
        }
    }

    private DateTime GetCacheTime(string fileName)
    {
        lock (fileLock)
        {
            var index = FindCacheTimeEntry(fileName, out var lines);
            return
                index >= 0
                && DateTime.TryParse(
                    lines[index].AsSpan(0, TimestampLength),
                    CultureInfo.InvariantCulture,
                    DateTimeStyles.AdjustToUniversal,
                    out var time
                )
                ? time
                : MinDateTime;
        }
    }

    /// <summary>Files cached at this time or earlier are too old.</summary>
    private DateTime GetStaleTime(TimeSpan? staleSpan)
    {
        var span = staleSpan ?? TimeSpan.MaxValue;
        var now = timeSource.Now;
        if (now - MinDateTime <= span)
            return MinDateTime;
        return now - MaxDateTime >= span ? MaxDateTime : now - span;
    }

    private void ClearTimeEntry(string fileName)
    {
        lock (fileLock)
        {
            var index = FindCacheTimeEntry(fileName, out var lines);
            if (index < 0)
                return;

            lines.RemoveAt(index);
            File.WriteAllLines(IndexPath, lines);
        }
    }

    /// <returns>The place of the file's line in the index, or -1.</returns>
    private int FindCacheTimeEntry(string fileName, out List<string> lines)
    {
        var name = CleanFileName(fileName);
        lock (fileLock)
            lines = File.Exists(IndexPath) ? [.. File.ReadAllLines(IndexPath)] : [];
        return lines.FindIndex(line => line.Length >= TimestampLength && line.AsSpan(TimestampLength).SequenceEqual(name));
    }

    private void CleanDirectory(string path, DateTime staleTime)
    {
        // A symbolic link may lead out of the cache.
        if (!Directory.Exists(path) || IsBehindLink(path))
            return;

        foreach (var folder in Directory.GetDirectories(path))
            CleanDirectory(folder, staleTime);
        foreach (var file in Directory.GetFiles(path))
        {
            var name = Path.GetRelativePath(root, file);
            if (file != IndexPath && GetCacheTime(name) <= staleTime)
                Try("Failed to delete file", file, () => DeleteFile(name));
        }

        if (Directory.GetFileSystemEntries(path).Length == 0)
            Try("Failed to delete directory", path, () => Directory.Delete(path));
    }

    private bool IsBehindLink(string folder) =>
        folder != root && (new DirectoryInfo(folder).LinkTarget is not null || IsBehindLink(Path.GetDirectoryName(folder)!));

    private static void Try(string failureText, string path, Action delete)
    {
        try
        {
            delete();
        }
        catch (Exception failure)
        {
            EngineLog.Error($"{failureText}, {path}: {failure}");
        }
    }
}
