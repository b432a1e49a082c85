/*
 * Queues callbacks from any thread and runs them on the thread that constructed the context,
 * whenever Pump is called there. Post returns at once, while Send from another thread blocks until
 * a later Pump has run its callback. World pumps once per frame, paused or not.
 */
using System.Collections.Concurrent;

namespace Engine.Frames;

/// <summary>Resumes every await that began on the main thread there, on the next frame.</summary>
public sealed class MainThreadContext : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();
    private readonly Thread thread = Thread.CurrentThread;

    public bool IsMainThread => Thread.CurrentThread == thread;

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        // Queuing here would deadlock: the main thread would wait for a Pump that only it runs.
        if (IsMainThread)
        {
            d(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Exception? failure = null;
        Post(
            _ =>
            {
                try
                {
                    d(state);
                }
                catch (Exception thrown)
                {
                    // Kept for the sender, so it is rethrown there with its stack trace and Pump
                    // logs nothing.
                    failure = thrown;
                }
                finally
                {
                    done.Set();
                }
            },
            null
        );
        done.Wait();
        if (failure is not null)
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(failure);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what has been posted so far; what that posts waits for the next frame.</summary>
    internal void Pump()
    {
        // With 3 queued, a fourth posted meanwhile stays, so self-reposting work cannot hold up
        // the frame.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }
}
