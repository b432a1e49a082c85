namespace PDLX.Server.Hosting;

/// <summary>The server's log file. When it is full it becomes the previous log, and a new one begins.</summary>
internal sealed class ServerLog(string path, TimeProvider time)
{
    private const long MaxBytes = 1024 * 1024;

    private readonly Lock gate = new();

    public void Write(string line)
    {
        lock (gate)
        {
            try
            {
                if (new FileInfo(path) is { Exists: true, Length: > MaxBytes })
                    File.Move(path, Path.ChangeExtension(path, ".previous.log"), overwrite: true);
                File.AppendAllText(path, $"{time.GetUtcNow():yyyy-MM-dd HH:mm:ss.fff} {line.ReplaceLineEndings("\n\t")}\n");
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A log that cannot be written must not fail the request that it describes.
            }
        }
    }
}
