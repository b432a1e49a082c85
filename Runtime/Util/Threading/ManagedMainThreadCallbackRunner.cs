/*
 * Work posted from any thread gathers in a list under a lock; Update moves it out and starts one
 * routine per item. RunAfterDelay and StartCoroutine skip that list and start their routine during
 * the call. RunDelayedAction serves both posted and delayed work, and CancelRunLater stops what
 * these calls returned.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Lattix.Util.Threading;

/// <summary>
/// Starts, once a frame, what has been posted since the last one, in the order of posting. What the posted work posts waits
/// for the next frame.
/// </summary>
public sealed class ManagedMainThreadCallbackRunner : Component, IMainThreadCallbackRunner
{
    private readonly Lock gate = new();
    /// <summary>
    /// Lets a caller cancel with the enumerator it passed in; the weak keys do not keep finished
    /// routines alive.
    /// </summary>
    private readonly ConditionalWeakTable<IEnumerator, Routine> startedRoutines = [];
    private List<DelayedAction> toRunActions = [];
    private List<DelayedAction> toRunActionsSwap = [];

    public void AddCodeToRunFromOffMainThread(Action runMethod, float delaySeconds)
    {
        lock (gate)
            toRunActions.Add(new DelayedAction(runMethod, delaySeconds));
    }

    public object RunAfterDelay(Action action, float delay, float repeatDelay) =>
        StartRoutine(RunDelayedAction(action, delay, repeatDelay));

    /// <param name="receipt">What starting it returned, or the routine itself.</param>
    public void CancelRunLater(object? receipt)
    {
        if (receipt is IEnumerator steps && startedRoutines.TryGetValue(steps, out var started))
            receipt = started;
        (receipt as Routine)?.Stop();
    }

    public object StartCoroutine(IEnumerator routine)
    {
        var started = StartRoutine(routine);
        startedRoutines.AddOrUpdate(routine, started);
        return started;
    }

    public void Dispose()
    {
        if (!IsDestroyed)
            SceneObject.Destroy();
    }

    protected override void Update()
    {
        lock (gate)
        {
            if (toRunActions.Count == 0)
                return;

            (toRunActions, toRunActionsSwap) = (toRunActionsSwap, toRunActions);
        }

        // Outside the lock, and from the list just swapped out: a post made meanwhile goes into
        // the other one and cannot disturb this enumeration.
        foreach (var posted in toRunActionsSwap)
            StartRoutine(RunDelayedAction(posted.ToRun, posted.Delay, -1f));
        toRunActionsSwap.Clear();
    }

    /// <summary>
    /// A delay of 2 waits two real seconds, 0 yields once, and -1, which ThreadingUtil posts for no
    /// delay, runs in the first step. A negative repeatDelay runs the action once.
    /// </summary>
    private static IEnumerator RunDelayedAction(Action action, float delay, float repeatDelay)
    {
        if (delay > 0.0001)
            yield return new WaitRealSeconds(delay);
        else if (delay > -0.0001)
            yield return null;

        Run(action);
        while (repeatDelay >= 0f)
        {
            yield return new WaitRealSeconds(repeatDelay);
            Run(action);
        }
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.D($"Exception while trying to run code on the main Engine thread: {failure}");
            // Ends the routine, so a repeating action that throws is not run again.
            throw;
        }
    }

    private readonly record struct DelayedAction(Action ToRun, float Delay);
}
