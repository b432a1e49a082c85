using System.Runtime.CompilerServices;

namespace Lattix.Util.Diagnostics;

/// <summary>
/// Notes how far the start of the game has come and how long it took, and notices a step that takes too long. Timers run only
/// after <see cref="InitializeDispatching"/>; until then a step's limit is remembered.
/// </summary>
public static class SlowStartupDetection
{
    private static readonly IssueType SlowStartup = new("SlowStartup", IssueType.DefaultMaxBytes, logToCrashReport: true);

    public enum CheckPoint
    {
        AppLaunchStart = 0,
        AppLaunchSuccessful = 1,
    }

    public static event Action<CheckPoint> SlowStartupDetected
    {
        add
        {
            if (Current.ThreadingUtil is null)
                throw new InvalidOperationException("SlowStartupDetection not initialized");

            Current.Detected += value;
        }
        remove => Current.Detected -= value;
    }

    private static State Current => World.State<State>();

    private static float RealtimeSinceStartup => (float)World.Current.Clock.RealTimeSinceStart;

    /// <param name="realtimeSinceStartup">Negative for the present moment.</param>
    public static void InitializeDispatching(IThreadingUtil threadingUtil, float realtimeSinceStartup = -1f)
    {
        Current.ThreadingUtil = threadingUtil;
        var now = realtimeSinceStartup < 0f ? RealtimeSinceStartup : realtimeSinceStartup;
        foreach (var watch in Current.Watches.Where(watch => watch.UnscheduledExpiry > 0f))
            threadingUtil.RunLater(
                () => InvokeSlowStartupDetected(watch.CheckPoint),
                Math.Max(0f, MathF.Truncate(watch.UnscheduledExpiry - now))
            );
    }

    public static void BeginSlowStartupDetection(CheckPoint checkPoint)
    {
        IssueManager.Instance.TrackIssue(SlowStartup);
        Current.IsTracking = true;
        LogSlowStartupStatus($"Begin slow startup detection for checkpoint: {checkPoint}");
        DispatchSlowStartupLater(checkPoint);
    }

    /// <summary>Pauses nest: only the outermost stops the timer.</summary>
    public static void PauseSlowStartupDetection(CheckPoint checkPoint)
    {
        var watch = Current.Watches[(int)checkPoint];
        watch.PauseCount++;
        watch.UnscheduledExpiry = 0f;
        if (watch.Receipt is null)
            return;

        if (watch.PauseCount == 1)
        {
            LogSlowStartupStatus($"Pause slow startup detection for checkpoint: {checkPoint}");
            Current.ThreadingUtil?.CancelRunLater(watch.Receipt);
        }
        else
        {
            LogSlowStartupStatus($"Incrementing pause count to {watch.PauseCount} for checkpoint: {checkPoint}");
        }
    }

    /// <summary>After the last pause the step gets its full time again.</summary>
    public static void ResumeSlowStartupDetection(CheckPoint checkPoint)
    {
        var watch = Current.Watches[(int)checkPoint];
        watch.PauseCount--;
        if (watch.Receipt is null)
            return;

        if (watch.PauseCount == 0)
        {
            // Still runs when the step began during the pause.
            Current.ThreadingUtil?.CancelRunLater(watch.Receipt);
            LogSlowStartupStatus($"Resume slow startup detection for checkpoint: {checkPoint}");
            DispatchSlowStartupLater(checkPoint);
        }
        else
        {
            LogSlowStartupStatus($"Decrementing pause count to {watch.PauseCount} for checkpoint: {checkPoint}");
        }
    }

    /// <param name="sendReport">Makes a crash report say that the start is complete.</param>
    public static void EndSlowStartupDetection(CheckPoint checkPoint, bool sendReport)
    {
        var watch = Current.Watches[(int)checkPoint];
        watch.UnscheduledExpiry = 0f;
        if (watch.Receipt is null)
            return;

        LogSlowStartupStatus($"End slow startup detection for checkpoint: {checkPoint}");
        Current.ThreadingUtil?.CancelRunLater(watch.Receipt);
        watch.Receipt = null;
        watch.PauseCount = 0;
        if (Current.IsTracking && sendReport)
            CrashReporter.LogThrownException(new StartupComplete());
        Current.IsTracking = false;
    }

    public static bool SlowStartupDetectionBegun(CheckPoint checkPoint) => Current.Watches[(int)checkPoint].Receipt is not null;

    /// <summary>Notes a step of the start.</summary>
    public static void LogSlowStartupStatus(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(SlowStartup, message, error: false, caller, sourceFile, sourceLineNumber);

    private static void DispatchSlowStartupLater(CheckPoint checkPoint)
    {
        var watch = Current.Watches[(int)checkPoint];
        if (Current.ThreadingUtil is not { } threadingUtil)
            watch.UnscheduledExpiry = RealtimeSinceStartup + watch.LimitSeconds;
        else
            watch.Receipt = threadingUtil.RunLater(() => InvokeSlowStartupDetected(checkPoint), watch.LimitSeconds);
    }

    private static void InvokeSlowStartupDetected(CheckPoint checkPoint)
    {
        LogSlowStartupStatus($"Slow startup detected for checkPoint:{checkPoint}");
        Current.Detected?.Invoke(checkPoint);
    }

    /// <summary>Sends a non-fatal report of how long start-up took.</summary>
    public sealed class StartupComplete : Exception;

    private sealed class State
    {
        public Action<CheckPoint>? Detected { get; set; }

        public IThreadingUtil? ThreadingUtil { get; set; }

        public Watch[] Watches { get; } = [new(CheckPoint.AppLaunchStart, 30f), new(CheckPoint.AppLaunchSuccessful, 60f)];

        public bool IsTracking { get; set; }
    }

    private sealed class Watch(CheckPoint checkPoint, float limitSeconds)
    {
        public CheckPoint CheckPoint { get; } = checkPoint;

        public float LimitSeconds { get; } = limitSeconds;

        /// <summary>When the limit passes, in seconds since the start; 0 for none. Used while there are no timers.</summary>
        public float UnscheduledExpiry { get; set; }

        /// <summary>The running or paused timer.</summary>
        public object? Receipt { get; set; }

        public int PauseCount { get; set; }
    }
}
