using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>Does one piece of work per key, however many ask for it meanwhile, and gives all of them the one result.</summary>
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
            // Also when the routine is stopped, so that nobody waits for ever. Whoever asks from now on starts anew.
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
