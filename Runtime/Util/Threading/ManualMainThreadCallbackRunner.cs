/*
 * Nothing moves here until Update is called. Other threads post into a list under the gate; Update
 * turns each post into a scheduled action, and a later pass runs it once the supplied clock has
 * reached its time. Routines have their own list and make one step per update. The gate guards
 * posting only, so scheduling, cancelling and starting routines belong on the thread that calls
 * Update.
 */
using System.Collections;
using Lattix.Util.Time;

namespace Lattix.Util.Threading;

/// <summary>A main thread without frames: its owner calls <see cref="Update"/>, and supplies the clock that decides what is due.</summary>
public sealed class ManualMainThreadCallbackRunner(ITimeSource timeSource) : IMainThreadCallbackRunner
{
    private readonly object gate = new();
    private readonly List<ManualScheduledAction> scheduledActions = [];
    private readonly List<IEnumerator> coroutines = [];
    private List<(Action ToRun, float Delay)> toRunActions = [];
    private List<(Action ToRun, float Delay)> toRunActionsSwap = [];

    public bool IsEmpty => toRunActions.Count == 0 && toRunActionsSwap.Count == 0 && scheduledActions.Count == 0;

    public void AddCodeToRunFromOffMainThread(Action runMethod, float delaySeconds)
    {
        lock (gate)
        {
            toRunActions.Add((runMethod, delaySeconds));
            Monitor.Pulse(gate);
        }
    }

    public void WaitForActionsToBeQueued(int millisecondsTimeout = 100)
    {
        // The count is checked under the gate, so an earlier post is not missed; waiting releases
        // the gate and lets a poster in. A timeout returns just as a post does.
        lock (gate)
        {
            if (toRunActions.Count == 0)
                Monitor.Wait(gate, millisecondsTimeout);
        }
    }

    public object RunAfterDelay(Action action, float delay, float repeatDelay)
    {
        var scheduled = new ManualScheduledAction(action, timeSource.Now.AddSeconds(Math.Max(delay, 0f)), repeatDelay);
        scheduledActions.Add(scheduled);
        return scheduled;
    }

    public void CancelRunLater(object? receipt)
    {
        if (receipt is ManualScheduledAction scheduled)
            scheduledActions.Remove(scheduled);
    }

    /// <summary>The first step is made by the next update.</summary>
    public object StartCoroutine(IEnumerator routine)
    {
        coroutines.Add(routine);
        return routine;
    }

    /// <summary>Runs what is due, then takes over what was posted, then advances the routines.</summary>
    public void Update()
    {
        // Comes before posts are taken over, so a post runs in the next update at the earliest,
        // even with delay -1, which RunAfterDelay raises to 0.
        RunScheduledActions();

        lock (gate)
            (toRunActions, toRunActionsSwap) = (toRunActionsSwap, toRunActions);
        foreach (var (toRun, delay) in toRunActionsSwap)
            RunAfterDelay(toRun, delay, -1f);
        toRunActionsSwap.Clear();

        // Backwards, so that removing a finished routine shifts only those already advanced. A
        // routine added by a step waits for the next update. Yielded values are ignored.
        for (var i = coroutines.Count - 1; i >= 0; i--)
        {
            if (!coroutines[i].MoveNext())
                coroutines.RemoveAt(i);
        }
    }

    /// <summary>Updates until nothing is posted and no routine runs.</summary>
    public void Run(int maxNumCalls = 100)
    {
        var callsLeft = maxNumCalls;
        // Scheduled actions alone do not keep this going, as only the clock makes them due. With
        // maxNumCalls 100, the 101st update ends in the exception.
        while (toRunActions.Count > 0 || coroutines.Count > 0)
        {
            Update();
            if (--callsLeft < 0)
                throw new ThreadTimeoutException($"Thread reached maximum number of calls: {maxNumCalls}");
        }
    }

    public void Dispose() { }

    private void RunScheduledActions()
    {
        foreach (var scheduled in scheduledActions.ToArray())
        {
            // An action may cancel itself and others.
            if (scheduled.When > timeSource.Now || !scheduledActions.Contains(scheduled))
                continue;

            scheduled.ToRun();
            // Counted from now, without catching up: due at second 10, run at 13 and repeated
            // every 5, it is next due at 18.
            if (scheduled.RepeatDelay >= 0f)
                scheduled.When = timeSource.Now.AddSeconds(scheduled.RepeatDelay);
            else
                scheduledActions.Remove(scheduled);
        }
    }

    public sealed class ThreadTimeoutException(string message) : Exception(message);

    private sealed class ManualScheduledAction(Action toRun, DateTime when, float repeatDelay)
    {
        public Action ToRun { get; } = toRun;

        public DateTime When { get; set; } = when;

        /// <summary>Negative to run only once.</summary>
        public float RepeatDelay { get; } = repeatDelay;
    }
}
