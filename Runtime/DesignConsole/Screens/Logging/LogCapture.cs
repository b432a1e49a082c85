namespace Lattix.DesignConsole.Screens.Logging;

/// <summary>
/// Keeps the engine's log in memory for the console, and runs the log stream. Both follow their preferences from the start of
/// the process, whether or not the console is ever opened.
/// </summary>
public static class LogCapture
{
    public const string ReadLogsPreference = "ReadLogsInConsole";
    public const string LogStreamPreference = "VornickDebugLogStreamEnabled";
    public const string LogStreamPortPreference = "VornickDebugLogStreamPort";
    public const int LogStreamDefaultPort = 8765;

    /// <summary>Beyond this the oldest message is dropped.</summary>
    public const int MaxMessages = 10_000;

    private const string Loopback = "127.0.0.1";

    [ThreadStatic]
    private static bool isDisplayingLog;

    public static bool IsReadingLogs => World.Current.Preferences.GetInt(ReadLogsPreference) != 0;

    public static bool IsLogStreamEnabled => World.Current.Preferences.GetInt(LogStreamPreference) != 0;

    /// <summary>Changes whenever the messages do.</summary>
    public static int Revision => Current.Revision;

    private static State Current => World.State<State>();

    /// <summary>Applies the preferences; calling it again does no harm.</summary>
    public static void InitializeReadingLogs()
    {
        EngineLog.Written -= HandleLogMessageReceived;
        if (IsReadingLogs)
        {
            EngineLog.Written += HandleLogMessageReceived;
            Log.SendLogsToEngineDebug = true;
        }

        InitializeLogStream(World.Current.Preferences.GetInt(LogStreamPortPreference, LogStreamDefaultPort));
    }

    public static void SetReadingLogs(bool isReading)
    {
        World.Current.Preferences.Set(ReadLogsPreference, isReading ? 1 : 0);
        InitializeReadingLogs();
    }

    public static void SetLogStreamEnabled(bool isEnabled)
    {
        World.Current.Preferences.Set(LogStreamPreference, isEnabled ? 1 : 0);
        InitializeLogStream(LogStreamDefaultPort);
    }

    /// <summary>The oldest first.</summary>
    public static LogMessage[] GetMessages()
    {
        var logs = Current.Logs;
        lock (logs)
            return [.. logs];
    }

    public static void Clear()
    {
        var current = Current;
        lock (current.Logs)
        {
            current.Logs.Clear();
            current.Revision++;
        }
    }

    /// <summary>Ignores what the drawing itself logs, which would otherwise grow the list in every frame.</summary>
    internal static void Display(Action draw)
    {
        isDisplayingLog = true;
        try
        {
            draw();
        }
        finally
        {
            isDisplayingLog = false;
        }
    }

    private static void InitializeLogStream(int port)
    {
        if (IsLogStreamEnabled)
            VornickDebug.EnableLogStream(port, Loopback);
        else
            VornickDebug.DisableLogStream();
    }

    private static void HandleLogMessageReceived(LogLine line)
    {
        if (isDisplayingLog)
            return;

        var current = Current;
        lock (current.Logs)
        {
            if (current.Logs.Count == MaxMessages)
                current.Logs.Dequeue();
            current.Logs.Enqueue(new LogMessage(line.Text, line.StackTrace, line.Kind));
            current.Revision++;
        }
    }

    private sealed class State
    {
        public volatile int Revision;

        /// <summary>Also its own lock, as any thread may log.</summary>
        public Queue<LogMessage> Logs { get; } = [];
    }
}
