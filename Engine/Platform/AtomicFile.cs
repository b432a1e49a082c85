using System.Text;

namespace Engine.Platform;

/// <summary>
/// Writes files atomically: a crash or power loss leaves either the old or the new contents. Only the machine's user can read them.
/// </summary>
public static class AtomicFile
{
    private const string UnfinishedExtension = ".part";

    private static readonly Lock Renaming = new();

    public static void WriteText(string path, string text) => WriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <param name="previousPath">Where to keep the version that is replaced; null drops it.</param>
    public static void WriteBytes(string path, ReadOnlySpan<byte> bytes, string? previousPath = null)
    {
        var unfinished = $"{path}.{Guid.NewGuid():N}{UnfinishedExtension}";
        try
        {
            using (var file = PrivateFile.Create(unfinished))
            {
                file.Write(bytes);
                // Without this a power cut can leave the new name on an empty file.
                file.Flush(flushToDisk: true);
            }

            PatientFile.Try(() => Replace(path, unfinished, previousPath));
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>Deletes what killed processes have left of their writes. Call it only while nobody writes to the folder.</summary>
    public static void DeleteUnfinished(string folder)
    {
        if (!Directory.Exists(folder))
            return;

        foreach (var unfinished in Directory.GetFiles(folder, $"*{UnfinishedExtension}"))
            PatientFile.Delete(unfinished);
    }

    /// <summary>Renames a damaged file so that a new one can take its place, and returns the new path.</summary>
    public static string SetAside(string path)
    {
        var aside = $"{path}.damaged";
        PatientFile.Move(path, aside);
        return aside;
    }

    private static void Replace(string path, string newVersion, string? previousPath)
    {
        // Some systems refuse two renames onto one name at the same time.
        lock (Renaming)
        {
            if (previousPath is not null && File.Exists(path))
                File.Replace(newVersion, path, previousPath);
            else
                File.Move(newVersion, path, overwrite: true);
        }
    }
}
