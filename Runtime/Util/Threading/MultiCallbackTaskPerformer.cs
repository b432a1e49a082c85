using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>Runs one task per key at a time, and gives its result to all callers that asked for it meanwhile.</summary>
public abstract class MultiCallbackTaskPerformer<TTask, TResult>
    where TTask : notnull
{
    private readonly Dictionary<TTask, List<ResultCallback>> pendingTasks = [];

    public delegate void ResultCallback(TResult? result);

    /// <summary>
    /// A routine for the main thread. It ends at once when the work is under way already; the callback is called when that ends.
    /// Work that fails gives the default result.
    /// </summary>
    public IEnumerator PerformTask(TTask task, ResultCallback callback)
    {
        if (pendingTasks.TryGetValue(task, out var waiting))
        {
            waiting.Add(callback);
            yield break;
        }

        pendingTasks[task] = [callback];
        TResult? result = default;
        try
        {
            var work = DoPerformTask(task, found => result = found);
            while (TryAdvance(work, ref result))
                yield return work.Current;
        }
        finally
        {
            // Runs also when the routine is stopped, so that no caller waits for ever. Later callers start a new task.
            if (pendingTasks.Remove(task, out var callbacks))
                CallCallbacks(callbacks, task, result);
        }
    }

    /// <summary>Does the work for one key and reports its result.</summary>
    protected abstract IEnumerator DoPerformTask(TTask task, ResultCallback loadedCallback);

    private static bool TryAdvance(IEnumerator work, ref TResult? result)
    {
        try
        {
            return work.MoveNext();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            result = default;
            return false;
        }
    }

    private static void CallCallbacks(List<ResultCallback> callbacks, TTask task, TResult? result)
    {
        foreach (var callback in callbacks)
        {
            try
            {
                callback(result);
            }
            catch (Exception failure)
            {
                EngineLog.Error($"Exception raised in callback after completing task {task}");
                EngineLog.Exception(failure, callback.Target);
            }
        }
    }
}
