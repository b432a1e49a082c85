using System.Text;

namespace Engine.Platform;

/// <summary>Writes files whole or not at all, whatever happens to the process or the machine meanwhile.</summary>
public static class AtomicFile
{
    public static void WriteText(string path, string text) => WriteBytes(path, Encoding.UTF8.GetBytes(text));

    public static void WriteBytes(string path, ReadOnlySpan<byte> bytes)
    {
        var unfinished = $"{path}.{Environment.ProcessId}.part";
        try
        {
            using (var file = File.Create(unfinished))
            {
                file.Write(bytes);
                // Without this a power cut can leave the new name on an empty file.
                file.Flush(flushToDisk: true);
            }

            File.Move(unfinished, path, overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>Keeps a damaged file beside its place, so that a new one can be written and the old one still be looked at.</summary>
    /// <returns>Where it is now.</returns>
    public static string SetAside(string path)
    {
        var aside = $"{path}.damaged";
        File.Move(path, aside, overwrite: true);
        return aside;
    }
}
