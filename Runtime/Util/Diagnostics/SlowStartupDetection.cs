using System.Runtime.CompilerServices;

namespace Lattix.Util.Diagnostics;

/// <summary>
/// Notes how far the start of the game has come and how long it took, and notices a step that takes too long. Timers run only
/// after <see cref="InitializeDispatching"/>; until then a step's limit is remembered.
/// </summary>
public static class SlowStartupDetection
{
    private static readonly IssueType SlowStartup = new("SlowStartup", IssueType.DefaultMaxBytes, logToCrashReport: true);

    private static IThreadingUtil? threadingUtil;
    private static Watch[] watches = CreateWatches();
    private static bool trackingSlowStartup;

    private static event Action<CheckPoint>? SlowStartupDetectedInternal;

    public enum CheckPoint
    {
        AppLaunchStart = 0,
        AppLaunchSuccessful = 1,
    }

    public static event Action<CheckPoint> SlowStartupDetected
    {
        add
        {
            if (threadingUtil is null)
                throw new InvalidOperationException("SlowStartupDetection not initialized");

            SlowStartupDetectedInternal += value;
        }
        remove => SlowStartupDetectedInternal -= value;
    }

    private static float RealtimeSinceStartup => (float)World.Current.Clock.RealTimeSinceStart;

    /// <param name="realtimeSinceStartup">Negative for the present moment.</param>
    public static void InitializeDispatching(IThreadingUtil threadingUtil, float realtimeSinceStartup = -1f)
    {
        SlowStartupDetection.threadingUtil = threadingUtil;
        var now = realtimeSinceStartup < 0f ? RealtimeSinceStartup : realtimeSinceStartup;
        foreach (var watch in watches.Where(watch => watch.UnscheduledExpiry > 0f))
            threadingUtil.RunLater(
                () => InvokeSlowStartupDetected(watch.CheckPoint),
                Math.Max(0f, MathF.Truncate(watch.UnscheduledExpiry - now))
            );
    }

    public static void BeginSlowStartupDetection(CheckPoint checkPoint)
    {
        IssueManager.Instance.TrackIssue(SlowStartup);
        trackingSlowStartup = true;
        LogSlowStartupStatus($"Begin slow startup detection for checkpoint: {checkPoint}");
        DispatchSlowStartupLater(checkPoint);
    }

    /// <summary>Pauses nest: only the outermost stops the timer.</summary>
    public static void PauseSlowStartupDetection(CheckPoint checkPoint)
    {
        var watch = watches[(int)checkPoint];
        watch.PauseCount++;
        watch.UnscheduledExpiry = 0f;
        if (watch.Receipt is null)
            return;

        if (watch.PauseCount == 1)
        {
            LogSlowStartupStatus($"Pause slow startup detection for checkpoint: {checkPoint}");
            threadingUtil?.CancelRunLater(watch.Receipt);
        }
        else
        {
            LogSlowStartupStatus($"Incrementing pause count to {watch.PauseCount} for checkpoint: {checkPoint}");
        }
    }

    /// <summary>After the last pause the step gets its full time again.</summary>
    public static void ResumeSlowStartupDetection(CheckPoint checkPoint)
    {
        var watch = watches[(int)checkPoint];
        watch.PauseCount--;
        if (watch.Receipt is null)
            return;

        if (watch.PauseCount == 0)
        {
            // Still runs when the step began during the pause.
            threadingUtil?.CancelRunLater(watch.Receipt);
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
        var watch = watches[(int)checkPoint];
        watch.UnscheduledExpiry = 0f;
        if (watch.Receipt is null)
            return;

        LogSlowStartupStatus($"End slow startup detection for checkpoint: {checkPoint}");
        threadingUtil?.CancelRunLater(watch.Receipt);
        watch.Receipt = null;
        watch.PauseCount = 0;
        if (trackingSlowStartup && sendReport)
            CrashReporter.LogThrownException(new StartupComplete());
        trackingSlowStartup = false;
    }

    public static bool SlowStartupDetectionBegun(CheckPoint checkPoint) => watches[(int)checkPoint].Receipt is not null;

    /// <summary>Notes a step of the start.</summary>
    public static void LogSlowStartupStatus(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(SlowStartup, message, error: false, caller, sourceFile, sourceLineNumber);

    internal static void Reset()
    {
        threadingUtil = null;
        watches = CreateWatches();
        trackingSlowStartup = false;
        SlowStartupDetectedInternal = null;
    }

    private static Watch[] CreateWatches() => [new(CheckPoint.AppLaunchStart, 30f), new(CheckPoint.AppLaunchSuccessful, 60f)];

    private static void DispatchSlowStartupLater(CheckPoint checkPoint)
    {
        var watch = watches[(int)checkPoint];
        if (threadingUtil is null)
            watch.UnscheduledExpiry = RealtimeSinceStartup + watch.LimitSeconds;
        else
            watch.Receipt = threadingUtil.RunLater(() => InvokeSlowStartupDetected(checkPoint), watch.LimitSeconds);
    }

    private static void InvokeSlowStartupDetected(CheckPoint checkPoint)
    {
        LogSlowStartupStatus($"Slow startup detected for checkPoint:{checkPoint}");
        SlowStartupDetectedInternal?.Invoke(checkPoint);
    }

    /// <summary>Sends a non-fatal report of how long start-up took.</summary>
    public sealed class StartupComplete : Exception;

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
