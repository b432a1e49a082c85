namespace Lattix.Util.Files;

/// <summary>Keeps files or texts by name and knows how old they are.</summary>
public interface IFileCache
{
    void CacheFile(string fileName, byte[]? bytes);

    void CacheFile(string fileName, string? text);

    /// <summary>Says nothing about the file's age.</summary>
    bool FileIsCached(string fileName);

    /// <param name="staleSpan">The age from which on a file counts as missing; none for any age.</param>
    byte[]? GetFile(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false);

    /// <inheritdoc cref="GetFile"/>
    string? GetFileString(string fileName, TimeSpan? staleSpan = null, bool deleteIfStale = false);

    void DeleteFile(string fileName);

    /// <summary>Deletes what is older.</summary>
    /// <param name="subPath">Looks only at names that begin so.</param>
    void CleanCache(TimeSpan staleSpan, string? subPath = null);
}
