using Engine.Json;
using Engine.Platform;

namespace Engine.Assets;

/// <summary>The last catalogue that was downloaded, kept with its address for launches without a server.</summary>
internal sealed class KeptCatalog(string path)
{
    /// <returns>Null when none is kept for this address, or the file is damaged.</returns>
    public ContentCatalog? Read(string address)
    {
        try
        {
            return File.Exists(path) && File.ReadAllText(path).Split('\n', 2) is [var keptAddress, var json] && keptAddress == address
                ? JsonRecord.Read<ContentCatalog>(json)
                : null;
        }
        catch (Exception failure)
        {
            EngineLog.Warning($"The kept content catalogue cannot be read: {failure.Message}");
            return null;
        }
    }

    public void Write(string address, string json)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            AtomicFile.WriteText(path, $"{address}\n{json}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The content catalogue cannot be kept: {failure.Message}");
        }
    }
}
