using System.Collections;

namespace PDLX.Menu.Home;

/// <summary>
/// Runs steps one at a time in the order they were added, while all of them preload side by side. A step that is still loading at its
/// turn is put aside until nothing else is left; one whose preload failed is skipped.
/// </summary>
public sealed class AsyncStepQueue : IDisposable
{
    private readonly List<Entry> waiting = [];
    private CancellationTokenSource? activation;
    private CancellationTokenSource? preloads;

    public event Action<IStep>? StepActivated;

    /// <summary>Only steps that are still loading are left.</summary>
    public event Action? QueuePaused;

    public event Action? QueueResumed;

    /// <summary>Raised once at the end of every run, however it ended.</summary>
    public event Action? QueueTerminated;

    public interface IStep
    {
        /// <summary>Read after the step has run.</summary>
        bool TerminatesQueue => false;

        Task PreloadAsync(CancellationToken cancelToken) => Task.CompletedTask;

        Task Activate(CancellationToken cancelToken);
    }

    /// <summary>The step taken off the queue last; null once the queue has ended.</summary>
    public IStep? ActiveStep { get; private set; }

    public int WaitingCount => waiting.Count;

    /// <summary>Writes the queue's progress to the debug log.</summary>
    public bool Logging { get; set; }

    public void EnqueueTask(Func<Task> task, Func<CancellationToken, Task>? preload = null) => EnqueueTask(_ => task(), preload);

    public void EnqueueTask(Func<CancellationToken, Task> task, Func<CancellationToken, Task>? preload = null) =>
        EnqueueStep(new TaskStep(task, preload));

    public void EnqueueAction(Action action, Func<CancellationToken, Task>? preload = null) => EnqueueStep(new ActionStep(action, preload));

    /// <summary>The routine is not started when its host is gone or inactive.</summary>
    public void EnqueueCoroutine(Component host, Func<IEnumerator> routine) => EnqueueStep(new CoroutineStep(host, routine));

    public void EnqueueAsyncOperation(Func<SceneLoad> load) => EnqueueStep(new AsyncOperationStep(load));

    /// <summary>Starts the step's preload at once. A step added during a run joins that run.</summary>
    public void EnqueueStep(IStep step)
    {
        preloads ??= new CancellationTokenSource();
        waiting.Add(new Entry(step, step.PreloadAsync(preloads.Token)));
        Note($"Enqueued new {waiting[^1]}.");
    }

    /// <summary>Runs until the queue is empty, terminated or cancelled. Failing steps are logged and do not fail this task.</summary>
    public async Task ActivateQueueAsync(CancellationToken token)
    {
        activation?.Dispose();
        activation = new CancellationTokenSource();
        using var run = CancellationTokenSource.CreateLinkedTokenSource(activation.Token, token);
        await RunAsync(run.Token);

        Note("Queue terminated.");
        ClearQueue();
        ActiveStep = null;
        QueueTerminated?.Invoke();
    }

    /// <summary>Drops the waiting steps, and cancels the current run and all preloads.</summary>
    public void ClearQueue()
    {
        if (waiting.Count > 0)
            Note($"Removing {waiting.Count} step(s) from the queue: {string.Join(", ", waiting)}");
        waiting.Clear();
        End(ref activation);
        End(ref preloads);

        static void End(ref CancellationTokenSource? place)
        {
            using var source = Interlocked.Exchange(ref place, null);
            source?.Cancel();
        }
    }

    public void Dispose() => ClearQueue();

    private async Task RunAsync(CancellationToken cancellation)
    {
        List<Entry> delayed = [];
        while (waiting.Count > 0 || (delayed.Count > 0 && await WaitForDelayedAsync(delayed, cancellation)))
        {
            var next = waiting[0];
            waiting.RemoveAt(0);
            ActiveStep = next.Step;
            if (!next.Preload.IsCompleted)
            {
                delayed.Add(next);
                Note($"Delayed {next} because it is still loading.");
            }
            else if (!next.Preload.IsCompletedSuccessfully)
            {
                Note($"Skipped {next} because it failed to load.");
            }
            else if (!await ActivateAsync(next, cancellation))
            {
                return;
            }
        }

        Note("No more steps in the queue.");
    }

    /// <returns>False when the queue ends with this step.</returns>
    private async Task<bool> ActivateAsync(Entry entry, CancellationToken cancellation)
    {
        StepActivated?.Invoke(entry.Step);
        Note($"Activating {entry}.");
        try
        {
            var step = entry.Step.Activate(cancellation);
            if (!step.IsCompleted)
            {
                // A step also ends when its page is being destroyed, which cancels the queue only later in the same frame.
                await step.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
                await Task.Yield();
            }

            await step;
            return !cancellation.IsCancellationRequested && !entry.Step.TerminatesQueue;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception failure)
        {
            Log.E($"Error activating {entry} - {failure}");
            Log.Ex(failure);
            return !cancellation.IsCancellationRequested;
        }
    }

    /// <summary>Puts the delayed steps back in line and waits until one of them has loaded.</summary>
    /// <returns>False when none will.</returns>
    private async Task<bool> WaitForDelayedAsync(List<Entry> delayed, CancellationToken cancellation)
    {
        Note($"No more steps in the queue. Waiting for {delayed.Count} delayed step(s) to finish loading: {string.Join(", ", delayed)}");
        waiting.AddRange(delayed);
        delayed.Clear();
        QueuePaused?.Invoke();
        while (waiting.Count > 0 && !cancellation.IsCancellationRequested)
        {
            Task anyLoaded = Task.WhenAny(waiting.Select(static entry => entry.Preload)).WaitAsync(cancellation);
            await anyLoaded.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
            waiting.RemoveAll(HasFailedToLoad);
            if (!cancellation.IsCancellationRequested && waiting.Exists(static entry => entry.Preload.IsCompletedSuccessfully))
            {
                Note("At least one delayed step finished loading. Resuming.");
                QueueResumed?.Invoke();
                return true;
            }
        }

        Note(
            cancellation.IsCancellationRequested
                ? "Step queue cancelled while waiting for delayed steps. Exiting."
                : "All remaining steps failed to load."
        );
        return false;

        static bool HasFailedToLoad(Entry entry)
        {
            if (entry.Preload.Exception is { } failure)
            {
                Log.E($"Error while loading {entry}");
                Log.Ex(failure);
            }

            return entry.Preload is { IsCompleted: true, IsCompletedSuccessfully: false };
        }
    }

    private void Note(string message)
    {
        if (Logging)
            Log.D(message);
    }

    private sealed record Entry(IStep Step, Task Preload)
    {
        public override string ToString() => Step.GetType().Name;
    }

    private sealed class TaskStep(Func<CancellationToken, Task> activate, Func<CancellationToken, Task>? preload) : IStep
    {
        public Task PreloadAsync(CancellationToken cancelToken) => preload?.Invoke(cancelToken) ?? Task.CompletedTask;

        public Task Activate(CancellationToken cancelToken) => activate(cancelToken) ?? Task.CompletedTask;
    }

    private sealed class ActionStep(Action action, Func<CancellationToken, Task>? preload) : IStep
    {
        public Task PreloadAsync(CancellationToken cancelToken) => preload?.Invoke(cancelToken) ?? Task.CompletedTask;

        public Task Activate(CancellationToken cancelToken)
        {
            action();
            return Task.CompletedTask;
        }
    }

    private sealed class CoroutineStep(Component host, Func<IEnumerator> routine) : IStep
    {
        public Task Activate(CancellationToken cancelToken) => routine().AsTask(host);
    }

    private sealed class AsyncOperationStep(Func<SceneLoad> load) : IStep
    {
        public Task Activate(CancellationToken cancelToken) => load().Task;
    }
}
