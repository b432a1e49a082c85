namespace Lattix.Util.Threading;

public static class AsyncUtil
{
    /// <summary>Lets a task run on without anyone waiting for it. A failure is logged.</summary>
    public static async void FireAndForget(Task task)
    {
        try
        {
            await task;
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure.ToString());
        }
    }

    /// <summary>Waits for an event that calls back, also when it happens while this subscribes.</summary>
    public static async Task WaitForCallbackAsync(
        Func<bool> alreadyCompleted,
        Action<Action> subscribe,
        Action<Action> unsubscribe,
        CancellationToken cancellationToken = default
    )
    {
        if (alreadyCompleted())
            return;

        var completion = new TaskCompletionSource();
        subscribe(OnCallback);
        if (alreadyCompleted())
        {
            unsubscribe(OnCallback);
            return;
        }

        await using (
            cancellationToken.Register(() =>
            {
                unsubscribe(OnCallback);
                completion.TrySetCanceled(cancellationToken);
            })
        )
        {
            await completion.Task;
        }

        void OnCallback()
        {
            unsubscribe(OnCallback);
            completion.TrySetResult();
        }
    }
}
