using Lattix.Util.Device;
using Lattix.Util.Notifications;

namespace Lattix.Util.Time;

/// <summary>
/// Runs an action once, on the main thread, when the game clock reaches a moment, and never before. The delay is recomputed whenever the
/// clock jumps or the game resumes. An action scheduled in the past runs at the next such event.
/// </summary>
public sealed class ScheduledAction
{
    private readonly Action? action;
    private readonly DateTime runAt;
    private readonly NotificationCenter notificationCenter;
    private readonly IThreadingUtil threadingUtil;
    private readonly ITimeSource timeSource;
    private readonly Skarnel skarnel;
    private object? runReceipt;
    private bool canceled;

    public ScheduledAction(
        Action? action,
        DateTime runAt,
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        ITimeSource timeSource,
        Skarnel skarnel
    )
    {
        this.action = action;
        this.runAt = runAt;
        this.notificationCenter = notificationCenter;
        this.threadingUtil = threadingUtil;
        this.timeSource = timeSource;
        this.skarnel = skarnel;

        notificationCenter.AddObserver<TimeChangeNotification>(OnTimeChangedNotification);
        skarnel.OnFocus += OnTimeChanged;
        ScheduleAction();
    }

    public ScheduledAction(
        Action? action,
        TimeSpan runDelay,
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        ITimeSource timeSource,
        Skarnel skarnel
    )
        : this(action, timeSource.Now + runDelay, notificationCenter, threadingUtil, timeSource, skarnel) { }

    /// <summary>The action will not run any more.</summary>
    public void Cancel()
    {
        canceled = true;
        threadingUtil.CancelRunLater(runReceipt);
        runReceipt = null;
        notificationCenter.RemoveObserver(this);
        skarnel.OnFocus -= OnTimeChanged;
    }

    /// <summary>Negative once the moment has passed.</summary>
    public TimeSpan GetTimeRemaining() => runAt.ToUniversalTime() - timeSource.Now.ToUniversalTime();

    private void ScheduleAction()
    {
        if (GetTimeRemaining() > TimeSpan.Zero)
            threadingUtil.RunOnEngineMainThread(Arm, 0f, immediate: true);
    }

    private void Arm()
    {
        if (canceled)
            return;

        threadingUtil.CancelRunLater(runReceipt);
        // Timers count from the start of a frame, so they may end a little before the moment.
        runReceipt = threadingUtil.RunLater(OnTimeChanged, (float)Math.Max(0.0, GetTimeRemaining().TotalSeconds));
    }

    private void OnTimeChangedNotification(TimeChangeNotification notification) => OnTimeChanged();

    private void OnTimeChanged()
    {
        // Another action that fell due in the same time change may have cancelled this one.
        if (canceled)
            return;

        if (GetTimeRemaining() > TimeSpan.Zero)
        {
            ScheduleAction();
            return;
        }

        Cancel();
        action?.Invoke();
    }

    /// <summary>Creates scheduled actions; inject it into services.</summary>
    public sealed class Builder(
        NotificationCenter notificationCenter,
        IThreadingUtil threadingUtil,
        ITimeSource timeSource,
        Skarnel skarnel
    )
    {
        public ScheduledAction Build(Action? action, DateTime runAt) =>
            new(action, runAt, notificationCenter, threadingUtil, timeSource, skarnel);

        public ScheduledAction Build(Action? action, TimeSpan runDelay) =>
            new(action, runDelay, notificationCenter, threadingUtil, timeSource, skarnel);
    }
}
