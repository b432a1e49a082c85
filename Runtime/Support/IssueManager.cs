using System.Runtime.CompilerServices;
using Lattix.GameData;
using Lattix.Startup;

namespace Lattix.Support;

/// <summary>The front end of the device's logs: starts them, feeds them from the engine's log and makes readable copies.</summary>
public sealed class IssueManager
{
    private readonly Lock gate = new();
    private readonly List<IssueType> trackedIssues = [];
    private string? session;

    public static IssueManager Instance => World.State<IssueManager>();

    public void Initialize()
    {
        EnableLogging();
        foreach (var issue in IssueType.DefaultIssueTypes)
            TrackIssue(issue);
    }

    public void EnableLogging()
    {
        if (!ThreadingUtil.IsMainThread)
            throw new InvalidOperationException("Must enable logging on the main Engine thread");

        EngineLog.Written -= DebugLogAction;
        EngineLog.Written += DebugLogAction;
    }

    /// <summary>Stops listening to the engine's log and closes all files, so that they can be copied or deleted.</summary>
    public void DisableLogging()
    {
        EngineLog.Written -= DebugLogAction;
        VornickDebug.CloseAllLogFiles();
    }

    /// <summary>Makes a category part of support requests, and notes in it that a new session begins.</summary>
    public void TrackIssue(IssueType issue)
    {
        lock (gate)
        {
            if (trackedIssues.Contains(issue))
                return;

            trackedIssues.Add(issue);
            session ??=
                $"{Guid.NewGuid()} on version {World.Current.Platform.AppVersion} {BuildInfo.BuildName} "
                + $"{TestEnvironment.FetchEnvironmentStringChar()} (Build {BuildInfo.BuildNumber})";
        }

        LogIssue(issue, $"Starting Session {session}");
    }

    /// <param name="error">Also reports the line as a severe failure.</param>
    public static void LogIssue(
        IssueType type,
        string? message,
        bool error = false,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    )
    {
        if (type.Silenced)
            return;

        VornickDebug.Log(type, $"{Log.MakeTag(caller, sourceFile, sourceLineNumber)} - {message}");
        if (error)
            Log.E($"{type.Name}: {message}", logAsSevereFailure: true, caller, sourceFile, sourceLineNumber);
        if (type.LogToCrashReport)
            CrashReporter.Log($"{type.Name} logging: {message}");
    }

    /// <summary>The tracked categories, in the order of tracking.</summary>
    public IReadOnlyList<IssueType> GetIssues()
    {
        lock (gate)
            return trackedIssues.ToArray();
    }

    public string GetDeliverableFilePath(IssueType issue) => VornickDebug.DeliverableFilePathForCategory(issue);

    public void CreateDeliverableFile(IssueType issue) => VornickDebug.PrepareDeliverableFile(issue);

    private static void DebugLogAction(LogLine line)
    {
        var text = Log.GetLogCaller() is { } caller ? $"{caller} - {line.Text}" : line.Text;
        VornickDebug.Log(IssueType.DebugLogs, line.Kind == LogKind.Info ? text : $"{line.Kind}: {text}\n{line.StackTrace}");
    }
}
