using System.Security.Cryptography;

namespace Engine.Assets;

/// <summary>A folder of downloaded bundles. Files are written atomically.</summary>
public sealed class ContentCache(string folder)
{
    private const string Unfinished = ".part";

    public string Path => folder;

    /// <summary>The free space on the disk. Some systems tell it only for a folder that exists.</summary>
    public long FreeBytes => new DriveInfo(Directory.CreateDirectory(folder).FullName).AvailableFreeSpace;

    public long OccupiedBytes => Files.Sum(file => file.Length);

    public long MaximumBytes => FreeBytes + OccupiedBytes;

    private FileInfo[] Files => Directory.Exists(folder) ? new DirectoryInfo(folder).GetFiles() : [];

    /// <summary>A file of another length is damaged, and the next download replaces it.</summary>
    public bool Contains(ContentBundle bundle) => new FileInfo(PathOf(bundle)) is { Exists: true } file && file.Length == bundle.Size;

    public Stream Open(ContentBundle bundle) => File.OpenRead(PathOf(bundle));

    public void Clear()
    {
        foreach (var file in Files)
            file.Delete();
    }

    /// <summary>Removes what has not been used for this long.</summary>
    public void RemoveUnused(TimeSpan age)
    {
        foreach (var file in Files)
        {
            if (World.Time.GetUtcNow().UtcDateTime - file.LastWriteTimeUtc > age)
                file.Delete();
        }
    }

    /// <summary>Notes the use in the file's write time, because file systems treat the access time as they please.</summary>
    internal void MarkUsed(ContentBundle bundle) => File.SetLastWriteTimeUtc(PathOf(bundle), World.Time.GetUtcNow().UtcDateTime);

    /// <exception cref="InvalidDataException">The bytes are not those that the catalogue announced.</exception>
    internal async Task StoreAsync(ContentBundle bundle, Stream source, DownloadProgress progress)
    {
        Directory.CreateDirectory(folder);
        var path = PathOf(bundle);
        var unfinished = $"{path}.{Guid.NewGuid():N}{Unfinished}";
        try
        {
            var hash = await CopyAsync(source, unfinished, progress).ConfigureAwait(false);
            if (!hash.Equals(bundle.Hash, StringComparison.OrdinalIgnoreCase))
                throw new InvalidDataException($"The download of '{bundle.Name}' has the hash {hash} and not {bundle.Hash}.");

            File.Move(unfinished, path, overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private static async Task<string> CopyAsync(Stream source, string path, DownloadProgress progress)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        await using var target = File.Create(path);
        var buffer = new byte[81920];
        while (await source.ReadAsync(buffer).ConfigureAwait(false) is var count and > 0)
        {
            hash.AppendData(buffer, 0, count);
            await target.WriteAsync(buffer.AsMemory(0, count)).ConfigureAwait(false);
            progress.Add(count);
        }

        // Without this a power cut can leave the final name on an empty file.
        target.Flush(flushToDisk: true);
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Names the file by the hash alone, because bundle names come from outside and must not lead out of the folder.</summary>
    private string PathOf(ContentBundle bundle) =>
        System.IO.Path.Combine(folder, Convert.ToHexString(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(bundle.Hash))));
}
