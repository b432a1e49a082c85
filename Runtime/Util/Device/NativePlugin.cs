using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Engine.Platform;
using Lattix.MessageQueue;
using Lattix.Util.UI;

namespace Lattix.Util.Device;

public enum ForcedCrashCategory
{
    AccessViolation = 0,
    FatalError = 1,
    Abort = 2,
    PureVirtualFunction = 3,
    ManagedRuntimeAbort = 4,
}

/// <summary>
/// The desktop implementation of the framework's native platform calls. Those without a desktop equivalent return nothing.
/// </summary>
public class NativePlugin
{
    private const int MaxLogLines = 1000;
    private const string DeviceIdFile = "device-id.txt";

    private readonly Queue<string> lines = [];

    /// <summary>The ID has a file of its own, because saves refer to it and must not lose it with the preferences.</summary>
    public NativePlugin()
    {
        var path = Path.Combine(World.Current.Platform.PersistentDataPath, DeviceIdFile);
        AndroidID = SeededRandom.Shared.NextInt64().ToString("x16", CultureInfo.InvariantCulture);
        try
        {
            if (File.Exists(path) && PatientFile.ReadText(path).Trim() is { Length: > 0 } stored)
                AndroidID = stored;
            else
                AtomicFile.WriteText(path, AndroidID);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The device ID in {path} is not available; this run uses a new one. {failure.Message}");
        }
    }

    public static NativePlugin Current
    {
        get => World.State<State>().Plugin;
        set => World.State<State>().Plugin = value;
    }

    /// <summary>Stays the same as long as the game's data does.</summary>
    public virtual string? AndroidID { get; }

    public virtual string? AdvertisingID => null;

    /// <summary>Tells by whom the program was signed.</summary>
    public virtual string? SignatureID => null;

    public virtual int AndroidApiLevel => 0;

    public virtual bool IsOtherMusicActive => false;

    /// <summary>When set, alerts look like the game's own dialogs wherever a scene can show those.</summary>
    public MessageQueueManager? Messages { get; set; }

    /// <summary>A desktop restricts nothing.</summary>
    public virtual bool HasPermission(string permission) => true;

    /// <summary>Lets the system ask the player. Its dialog pauses the game.</summary>
    public virtual void RequestPermission(string permission) { }

    /// <summary>The install referrer; empty when there is none, and null once it has been consumed.</summary>
    public virtual string? ConsumeAndReturnReferrer() => null;

    /// <summary>What the process has told the system's log.</summary>
    /// <param name="pidToCollect">Null for this process.</param>
    public virtual string? CollectLogMessages(string? pidToCollect)
    {
        if (pidToCollect is not null && pidToCollect != Environment.ProcessId.ToString(CultureInfo.InvariantCulture))
            return null;

        lock (lines)
            return string.Join('\n', lines);
    }

    /// <summary>Figures of the process as one JSON object; its member "rssMb" is the memory in use.</summary>
    public virtual string GetMemorySnapshotJson()
    {
        using var process = Process.GetCurrentProcess();
        return $$"""{"rssMb":{{ToMb(process.WorkingSet64)}},"peakRssMb":{{ToMb(process.PeakWorkingSet64)}},"privateMb":{{ToMb(process.PrivateMemorySize64)}},"threads":{{process.Threads.Count}}}""";
    }

    public virtual string GetLightMemorySnapshotJson() => $$"""{"rssMb":{{ToMb(Environment.WorkingSet)}}}""";

    /// <summary>
    /// Shows the system's own alert above everything. The answer comes as a message of the given name to <see cref="Skarnel"/>;
    /// its detail "button" is the index of the pressed button.
    /// </summary>
    public virtual void ShowDialog(string title, string message, string[] buttons, string callbackName)
    {
        if (Messages is { } messages && messages.DialogRoot.IsAlive() && buttons.Length <= 3)
            SystemDialog.ShowInGameStyle(messages.PlatformMessages, title, message, buttons, callbackName);
        else
            World
                .Current.Scenes.Persistent.Create(nameof(SystemDialog))
                .AddComponent(new SystemDialog(title, message, buttons, callbackName));
    }

    /// <summary>Tests the crash reporter: after the delay, an exception that nobody can catch ends the process.</summary>
    public virtual void TestNativeException(int delaySeconds) =>
        new Thread(() =>
        {
            Thread.Sleep(int.CreateSaturating(Math.Max(0L, delaySeconds * TimeSpan.MillisecondsPerSecond)));
            throw new ExternalException("Test native exception");
        })
        {
            IsBackground = true,
        }.Start();

    /// <summary>Ends the process at once, without saving. The crash report names the category.</summary>
    public virtual void ForceCrash(ForcedCrashCategory category)
    {
        var crash = new ExternalException($"Forced crash: {category}");
        CrashReporter.LogThrownException(crash);
        Environment.FailFast(crash.Message);
    }

    internal static void Initialize() => EngineLog.Written += Current.Keep;

    private static long ToMb(long bytes) => bytes / (1024 * 1024);

    private void Keep(LogLine line)
    {
        lock (lines)
        {
            lines.Enqueue($"{World.Time.GetLocalNow():MM-dd HH:mm:ss.fff} {Environment.ProcessId} {line.Kind}: {line.Text}");
            if (lines.Count > MaxLogLines)
                lines.Dequeue();
        }
    }

    private sealed class State
    {
        public NativePlugin Plugin { get; set; } = new();
    }
}
