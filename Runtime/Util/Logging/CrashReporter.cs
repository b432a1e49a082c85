namespace Lattix.Util.Logging;

/// <summary>
/// The entry point for crash reports: log lines and keys that are attached to the next report, and reports of non-fatal failures. The first
/// failed assertion of a run, and every severe one, is reported too.
/// </summary>
public static class CrashReporter
{
    private const string SevereTag = "[SEVERE] ";

    private static readonly string[] ReportingCalls =
    [
        $"{typeof(EngineLog).FullName}.{nameof(EngineLog.Assert)}(",
        $"{typeof(CrashReporter).FullName}.{nameof(LogSevereFailure)}(",
        $"{typeof(Log).FullName}.{nameof(Logging.Log.E)}(",
    ];

    public static ICrashReporterImpl Implementation
    {
        get => World.State<State>().Implementation;
        set => World.State<State>().Implementation = value;
    }

    public static bool Enabled
    {
        get => Implementation is not CrashReporterImplEmpty;
        set => Implementation = value ? new CrashReporterImplDefault() : new CrashReporterImplEmpty();
    }

    /// <summary>From now on crashes are reported, and failed assertions, too, which no longer throw.</summary>
    public static void Initialize()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
        EngineLog.Written -= OnLogMessageReceived;
        EngineLog.Written += OnLogMessageReceived;
        EngineLog.AssertionsThrow = false;
    }

    public static void Log(string? message) => Implementation.Log(WithCaller(message));

    public static void LogThrownException(Exception exception) => Implementation.LogException(exception);

    public static void SetCustomKey(string key, string? value) => Implementation.SetCustomKey(key, value ?? "");

    public static void SetUserId(string identifier) => Implementation.SetUserId(identifier);

    /// <summary>A failure that always makes a report, however many there have been.</summary>
    public static void LogSevereFailure(string? message) => EngineLog.Assert(false, SevereTag + WithCaller(message));

    public static bool IsSevereFailure([NotNullWhen(true)] string? message) =>
        message?.Contains(SevereTag, StringComparison.Ordinal) ?? false;

    public static Exception MakeSevereException(string message, Exception internalException) =>
        new($"{SevereTag}{message}. Internal message: {internalException.Message}", internalException);

    private static string? WithCaller(string? message) => Logging.Log.GetLogCaller() is { } caller ? $"{caller} - {message}" : message;

    private static void OnCrash(object sender, UnhandledExceptionEventArgs crash) => LogThrownException((Exception)crash.ExceptionObject);

    private static void OnLogMessageReceived(LogLine line)
    {
        if (line.Kind == LogKind.Assert || line.Text.StartsWith(nameof(AssertionException), StringComparison.Ordinal))
            HandleAssertionFailure(new AssertionFailureException(line.Text, GetUsefulStackTrace(line.StackTrace)));
    }

    /// <summary>Begins the trace where the failure was noticed and not inside the logger.</summary>
    private static string GetUsefulStackTrace(string stackTrace) =>
        string.Join('\n', stackTrace.Split('\n').SkipWhile(line => ReportingCalls.Any(line.Contains)));

    private static void HandleAssertionFailure(AssertionFailureException failure)
    {
        Logging.Log.D(failure.Message, logToCrashReport: true);
        if (Interlocked.Increment(ref World.State<State>().ReportedFailures) == 1 || IsSevereFailure(failure.Message))
            LogThrownException(failure);
    }

    private sealed class State
    {
        public int ReportedFailures;

        public ICrashReporterImpl Implementation { get; set; } = new CrashReporterImplDefault();
    }
}
