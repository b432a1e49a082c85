using System.Collections.Concurrent;
using System.Text;
using Lattix.Util.Device;
using Lattix.Util.Files;

namespace Lattix.Util.Logging;

/// <summary>
/// Writes the lines of one log category to its ring file. Each line is flushed before the call returns, so the log is complete after a
/// crash. A write failure loses the line and is never thrown.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "The log file is closed at shutdown and reopened on demand.")]
public sealed class VornickDebug
{
    private const int RetryMilliseconds = 5000;

    // The error codes that systems give for a full disk; the first two are those of Windows.
    private static readonly int[] DiskFullCodes = [unchecked((int)0x80070070), unchecked((int)0x80070027), 28];

    private readonly IssueType category;
    private readonly byte[] categoryNameMarkerBytes;
    private readonly Lock lockObject = new();
    private CircularFileOutputStream? outputStream;
    private long retryAt = long.MinValue;

    private VornickDebug(IssueType category)
    {
        this.category = category;
        categoryNameMarkerBytes = Encoding.UTF8.GetBytes($"[{category.Name}] ");
    }

    public string FilePath => RawFilePathForCategory(category);

    private static State Current => World.State<State>();

    /// <summary>Lets files and stream be closed when the game quits.</summary>
    public static void Initialize()
    {
        Skarnel.Instance.RunOnShutdown(CloseAllLogFiles);
        Skarnel.Instance.RunOnShutdown(DisableLogStream);
    }

    public static string RawFilePathForCategory(IssueType category) => PathOf($"issue_raw_{category.Name}.txt");

    public static string DeliverableFilePathForCategory(IssueType category) => PathOf($"issue_{category.Name}.txt");

    public static VornickDebug FindOrCreateDebug(IssueType category) =>
        Current.Writers.GetOrAdd(category, static category => new VornickDebug(category));

    /// <summary>Without a running world there is no folder to write to, and the line is lost.</summary>
    public static void Log(IssueType category, string message)
    {
        if (World.IsRunning)
            FindOrCreateDebug(category).AddMessage(message);
    }

    /// <summary>Closes all files; the next line of a category opens its file again.</summary>
    public static void CloseAllLogFiles()
    {
        foreach (var writer in Current.Writers.Values)
            writer.Close();
    }

    public static void ClearDebug() => Current.Writers.Clear();

    /// <summary>Closes a category's log; after a deletion the next line begins a new one.</summary>
    public static void Discard(IssueType category, bool deleteFile)
    {
        // The writer stays registered: a second one for the same file would overwrite lines of threads that still hold the first.
        if (!Current.Writers.TryGetValue(category, out var writer))
            return;

        lock (writer.lockObject)
        {
            writer.Close();
            if (!deleteFile)
                return;

            File.Delete(writer.FilePath);
            File.Delete(DeliverableFilePathForCategory(category));
        }
    }

    /// <inheritdoc cref="VornickDebugLogStreamServer.EnableLogStream"/>
    public static void EnableLogStream(int port, string? bindAddress = null) =>
        VornickDebugLogStreamServer.EnableLogStream(port, bindAddress);

    public static void DisableLogStream() => VornickDebugLogStreamServer.DisableLogStream();

    /// <inheritdoc cref="VornickDebugLogStreamServer.GetStreamUrl"/>
    public static string? GetLogStreamUrl() => VornickDebugLogStreamServer.GetStreamUrl();

    /// <summary>Writes a copy of the category's log that people can read, oldest line first.</summary>
    public static void PrepareDeliverableFile(IssueType category)
    {
        if (!Current.Writers.TryGetValue(category, out var writer))
            return;

        lock (writer.lockObject)
        {
            // A category without a line has no file yet.
            writer.OpenStream();
            writer.Close();
            using var ring = new CircularFileInputStream(writer.FilePath);
            var content = new byte[ring.Size()];
            var count = ring.Read(content);
            using var copy = File.Create(DeliverableFilePathForCategory(category));
            copy.Write(count < 1 ? "<No Content>"u8 : content.AsSpan(0, count));
        }
    }

    public void AddMessage(string message)
    {
        var line = Format(message);
        var bytes = Encoding.UTF8.GetBytes(line);
        AddMessageRaw(null, bytes);
        if (category.ForwardLogsTo is { } target)
            FindOrCreateDebug(target).AddMessageRaw(categoryNameMarkerBytes, bytes);
        if (VornickDebugLogStreamServer.IsEnabled)
            VornickDebugLogStreamServer.EnqueueLogEntry(
                category.Name,
                line,
                World.Time.GetLocalNow().ToString("o"),
                Logging.Log.GetLastSourceFile()
            );
    }

    public void AddMessageRaw(byte[]? marker, byte[] bytes)
    {
        try
        {
            lock (lockObject)
            {
                if (!OpenStream())
                    return;

                if (marker is not null)
                    outputStream.Write(marker);
                outputStream.Write(bytes);
            }
        }
        catch (IOException failure) when (DiskFullCodes.Contains(failure.HResult))
        {
            ClearLogs();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            if (retryAt == long.MinValue)
                Console.Error.WriteLine($"The log '{category.Name}' cannot be written: {failure.Message}");
            retryAt = Environment.TickCount64 + RetryMilliseconds;
        }
    }

    public void Close()
    {
        lock (lockObject)
            outputStream?.Close();
    }

    private static string PathOf(string name) => Path.Combine(World.Current.Platform.PersistentDataPath, name);

    private static string Format(string message)
    {
        var prefix = $"{World.Time.GetLocalNow():G} {Interlocked.Increment(ref Current.LastIndex)} - ";
        return prefix + message.TrimEnd('\n').Replace("\n", "\n" + new string(' ', prefix.Length)) + "\n";
    }

    /// <summary>Makes room on a full disk: every category begins again with a note of what it lost.</summary>
    private static void ClearLogs()
    {
        // The disk may still be full when the notes are written; that must not clear the logs again.
        if (Interlocked.Exchange(ref Current.IsClearing, 1) == 1)
            return;

        foreach (var writer in Current.Writers.Values)
        {
            try
            {
                if (writer.DeleteRing() is { } deletedBytes)
                    writer.AddMessage($"Cleared log due to full disk. Deleted bytes: {deletedBytes}");
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                CrashReporter.LogThrownException(failure);
            }
        }

        Current.IsClearing = 0;
    }

    private long? DeleteRing()
    {
        lock (lockObject)
        {
            var ring = new FileInfo(FilePath);
            if (!ring.Exists)
                return null;

            Close();
            var length = ring.Length;
            ring.Delete();
            return length;
        }
    }

    [MemberNotNullWhen(true, nameof(outputStream))]
    private bool OpenStream()
    {
        if (outputStream is { CanWrite: true })
            return true;
        if (Environment.TickCount64 < retryAt)
            return false;

        outputStream = new CircularFileOutputStream(FilePath, category.MaxLogSizeBytes);
        return true;
    }

    private sealed class State : IDisposable
    {
        public int LastIndex = -1;
        public int IsClearing;

        public ConcurrentDictionary<IssueType, VornickDebug> Writers { get; } = new();

        public void Dispose()
        {
            foreach (var writer in Writers.Values)
                writer.Close();
        }
    }
}
