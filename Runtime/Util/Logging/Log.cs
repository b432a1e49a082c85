using System.Runtime.CompilerServices;
using Lattix.Util.Text;

namespace Lattix.Util.Logging;

/// <summary>
/// The one way to log. Debug lines go to the category "DebugLogs" on the device, everything else to the engine's log,
/// from where it reaches that category, too. Callers leave the last three arguments to the compiler.
/// </summary>
public static class Log
{
    [ThreadStatic]
    private static string? callerTag;

    [ThreadStatic]
    private static string? lastSourceFile;

    /// <summary>Sends debug lines through the engine's log, for reading along in a console.</summary>
    public static bool SendLogsToEngineDebug
    {
        get => World.State<State>().IsSentToEngine;
        set => World.State<State>().IsSentToEngine = value;
    }

    /// <param name="logToCrashReport">Lets the line travel with the next crash report, too.</param>
    public static void D(
        string? message,
        bool logToCrashReport = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        using var call = new Call(caller, sourceFile, sourceLineNumber);
        if (SendLogsToEngineDebug)
            EngineLog.Info(message ?? "");
        else
            VornickDebug.Log(IssueType.DebugLogs, $"{callerTag} - {message}");

        if (logToCrashReport)
            CrashReporter.Log(message);
    }

    /// <param name="logToCrashReport">Lets the line travel with the next crash report, too.</param>
    public static void W(
        string? message,
        bool logToCrashReport = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        using var call = new Call(caller, sourceFile, sourceLineNumber);
        EngineLog.Warning(message ?? "");
        if (logToCrashReport)
            CrashReporter.Log(message);
    }

    /// <param name="logAsSevereFailure">Makes a crash report of it.</param>
    public static void E(
        string? message,
        bool logAsSevereFailure = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        using var call = new Call(caller, sourceFile, sourceLineNumber);
        if (logAsSevereFailure)
            CrashReporter.LogSevereFailure(message);
        else
            EngineLog.Error(message ?? "");
    }

    /// <param name="logToCrashReport">Sends a crash report, too.</param>
    public static void Ex(
        Exception exception,
        bool logToCrashReport = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        if (exception is ICustomLoggableException custom && HasLoggedItself(custom, logToCrashReport, caller, sourceFile, sourceLineNumber))
            return;

        using var call = new Call(caller, sourceFile, sourceLineNumber);
        EngineLog.Exception(exception);
        if (logToCrashReport)
            CrashReporter.LogThrownException(exception);
    }

    /// <summary>"File.Member:line" of the call in progress on this thread; null outside of one.</summary>
    public static string? GetLogCaller() => callerTag;

    /// <summary>The source file of the call in progress on this thread.</summary>
    public static string? GetLastSourceFile() => lastSourceFile;

    /// <summary>Puts the lines that follow on this thread under a caller of the given name.</summary>
    public static void SetCaller(string caller, string sourceFile, int sourceLineNumber)
    {
        callerTag = MakeTag(caller, sourceFile, sourceLineNumber);
        lastSourceFile = sourceFile;
    }

    public static void ClearCaller()
    {
        callerTag = null;
        lastSourceFile = null;
    }

    internal static string MakeTag(string caller, string sourceFile, int sourceLineNumber) =>
        $"{StringUtil.GetPlatformAgnosticFileNameWithoutExtension(sourceFile)}.{caller}:{sourceLineNumber}";

    private static bool HasLoggedItself(
        ICustomLoggableException exception,
        bool logToCrashReport,
        string caller,
        string sourceFile,
        int sourceLineNumber
    )
    {
        try
        {
            return exception.PerformCustomLogging(logToCrashReport, caller, sourceFile, sourceLineNumber);
        }
        catch (Exception)
        {
            W("Exception caught when attempting custom exception logging. Performing default logging instead.", caller: nameof(Ex));
            return false;
        }
    }

    /// <summary>Holds the caller's tag while a call runs; a call inside another one gives the outer tag back.</summary>
    private readonly ref struct Call
    {
        private readonly string? outerTag = callerTag;
        private readonly string? outerSourceFile = lastSourceFile;

        public Call(string caller, string sourceFile, int sourceLineNumber) => SetCaller(caller, sourceFile, sourceLineNumber);

        public void Dispose()
        {
            callerTag = outerTag;
            lastSourceFile = outerSourceFile;
        }
    }

    private sealed class State
    {
        public bool IsSentToEngine { get; set; }
    }
}
