/*
 * Callers on any thread hand in work here, and it is run directly, passed to the runner, or sent
 * to the thread pool. RunOnEngineMainThread posts through the runner's locked queue, while
 * RunLater and RunLaterRepeating call the runner directly and return a receipt for CancelRunLater.
 * InitializeMainThread has to run before Instance is read, since it puts the service into the
 * state of the world. Disposing that state ends the service and releases threads still waiting for
 * posted work.
 */
using System.Collections;
using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace Lattix.Util.Threading;

/// <summary>Validates scheduling requests and passes them to the runner.</summary>
public sealed class ThreadingUtil(IMainThreadCallbackRunner runner) : IThreadingUtil, IDisposable
{
    /// <summary>The longest background delay, in milliseconds.</summary>
    public const int MaxBackgroundThreadDelay = int.MaxValue - 100;

    private const double ShortestDelaySeconds = 0.0001;

    private readonly CancellationTokenSource disposed = new();

    /// <summary>The instance for code without an injected one.</summary>
    public static IThreadingUtil Instance =>
        World.State<State>().Instance ?? throw new InvalidOperationException("The framework has not been started.");

    /// <summary>
    /// False also when no world runs; that is tested first, so World.Current is not read then.
    /// </summary>
    public static bool IsMainThread => World.IsRunning && World.Current.MainThread.IsMainThread;

    /// <summary>Starts the service on the main thread. It ends with the world.</summary>
    public static void InitializeMainThread() => World.State<State>().Instance = new ThreadingUtil(CreateDefaultRunner());

    public static IMainThreadCallbackRunner CreateDefaultRunner() =>
        World.Current.Scenes.Persistent.Create("ThreadingUtilBehaviour").AddComponent<ManagedMainThreadCallbackRunner>();

    /// <summary>Refuses, in development builds, to go on outside of the main thread.</summary>
    [Conditional("DEBUG")]
    public static void CheckThread()
    {
        if (!IsMainThread)
            throw new InvalidOperationException("A routine may not be started from another thread than the main one.");
    }

    /// <summary>Turns nested routines of any depth into one.</summary>
    public static IEnumerator FlattenCoroutine(IEnumerator routine)
    {
        // The top of the stack is the routine being advanced. If the outer one yields A, then a
        // routine yielding B and C, then D, the caller sees A, B, C, D; entering or leaving a
        // nested routine costs no extra yield.
        var suspended = new Stack<IEnumerator>([routine]);
        while (suspended.TryPeek(out var current))
        {
            if (!current.MoveNext())
                suspended.Pop();
            else if (current.Current is IEnumerator nested)
                suspended.Push(nested);
            else
                yield return current.Current;
        }
    }

    public void RunOnEngineMainThread(Action runMethod, float delaySeconds = 0f, bool immediate = false)
    {
        RefuseNegative(delaySeconds);
        // Without immediate, work is queued even on the main thread. No delay is passed on as -1
        // because ManagedMainThreadCallbackRunner would let a 0 wait for one more yield.
        if (immediate && IsNoDelay(delaySeconds) && IsMainThread)
            runMethod();
        else
            runner.AddCodeToRunFromOffMainThread(runMethod, IsNoDelay(delaySeconds) ? -1f : delaySeconds);
    }

    public void RunOnEngineMainThread(Action? runMethod, bool waitForCompletion)
    {
        if (runMethod is null)
            return;

        // Must come before the waiting case: the main thread would otherwise block on work that
        // only it can run.
        if (IsMainThread)
            runMethod();
        else if (waitForCompletion)
            RunAndWait(runMethod);
        else
            RunOnEngineMainThread(runMethod);
    }

    public void RunOnEngineMainThread(IEnumerator routine, float delaySeconds = 0f) =>
        RunOnEngineMainThread(() => runner.StartCoroutine(routine), delaySeconds);

    public void RunAsyncOperation(Task[] operations) => runner.StartCoroutine(operations.GetEnumerator());

    public object RunLater(Action runMethod, float delaySeconds = 0f)
    {
        RefuseNegative(delaySeconds);
        return runner.RunAfterDelay(runMethod, delaySeconds, -1f);
    }

    public object RunLaterRepeating(Action runMethod, float delaySeconds, float repeatDelaySeconds)
    {
        RefuseNegative(delaySeconds);
        // The runners take a negative repeat delay to mean once, so it must not get through from
        // here.
        if (repeatDelaySeconds <= 0f)
            throw new ArgumentOutOfRangeException(nameof(repeatDelaySeconds), "repeatDelaySeconds must be positive");

        return runner.RunAfterDelay(runMethod, delaySeconds, repeatDelaySeconds);
    }

    /// <summary>
    /// With a delay, the receipt stands for the timer and not for the routine it starts.
    /// ManagedMainThreadCallbackRunner also accepts the routine itself as a receipt once it has
    /// started.
    /// </summary>
    public object RunLater(IEnumerator routine, float delaySeconds = 0f)
    {
        RefuseNegative(delaySeconds);
        return IsNoDelay(delaySeconds)
            ? runner.StartCoroutine(routine)
            : runner.RunAfterDelay(() => runner.StartCoroutine(routine), delaySeconds, -1f);
    }

    public void CancelRunLater(object? receipt)
    {
        // From another thread the cancellation is itself posted, so the action may still run
        // before it takes effect.
        if (IsMainThread)
            runner.CancelRunLater(receipt);
        else
            RunOnEngineMainThread(() => runner.CancelRunLater(receipt));
    }

    public void RunOnBackgroundThread(Action runMethod, float delaySeconds = 0f)
    {
        RefuseNegative(delaySeconds);
        // Limited before the cast, so that it cannot overflow: 1.5 seconds give 1500, while
        // 3,000,000 seconds would give 3,000,000,000 and are cut to MaxBackgroundThreadDelay.
        var milliseconds = IsNoDelay(delaySeconds) ? 0 : (int)Math.Min(delaySeconds * 1000.0, MaxBackgroundThreadDelay);
        // Created before the pool is asked for a thread, so the delay counts from the call and not
        // from when a thread is free.
        var delay = Task.Delay(TimeSpan.FromMilliseconds(milliseconds), World.Time);
        AsyncUtil.FireAndForget(
            Task.Run(async () =>
            {
                await delay.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
                runMethod();
            })
        );
    }

    /// <summary>On a desktop the window's thread is the main one.</summary>
    public void RunOnUiThread(Action runnable) => RunOnEngineMainThread(runnable);

    public void Dispose()
    {
        // Releases the threads blocked in RunAndWait, whose wait then throws
        // OperationCanceledException.
        disposed.Cancel();
        runner.Dispose();
    }

    private static bool IsNoDelay(float seconds) => seconds < ShortestDelaySeconds;

    private static void RefuseNegative(float delaySeconds)
    {
        if (delaySeconds < 0f)
            throw new ArgumentOutOfRangeException(nameof(delaySeconds), "delaySeconds must not be negative");
    }

    /// <summary>
    /// Blocks the calling thread until the main one has run the work. An exception is caught there
    /// and thrown again here with its stack trace, so it reaches the caller and not the runner. The
    /// event is set in the finally block, since a failure would otherwise leave the caller waiting.
    /// </summary>
    private void RunAndWait(Action runMethod)
    {
        using var done = new ManualResetEventSlim();
        ExceptionDispatchInfo? failure = null;
        RunOnEngineMainThread(() =>
        {
            try
            {
                runMethod();
            }
            catch (Exception thrown)
            {
                failure = ExceptionDispatchInfo.Capture(thrown);
            }
            finally
            {
                done.Set();
            }
        });

        // Once the service has ended nobody will run the work any more.
        done.Wait(disposed.Token);
        failure?.Throw();
    }

    private sealed class State : IDisposable
    {
        public ThreadingUtil? Instance { get; set; }

        public void Dispose() => Instance?.Dispose();
    }
}
