using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>Tells the player when the device does not take the game any more. It then tries again by itself, and tells when that works.</summary>
internal sealed class WriteFailureNotice(SaveContext context, Func<Task> saveAgain)
{
    private readonly Backoff retries = new(context.Threading);
    private bool isFailing;

    public void OnWriteFailureChanged() => context.Threading.RunOnEngineMainThread(Update);

    private void Update()
    {
        var failure = context.Backing.WriteFailure;
        if (isFailing == failure is not null)
            return;

        isFailing = failure is not null;
        if (failure is null)
        {
            retries.Reset();
            context.Tell(Message.SavesAgain);
            return;
        }

        Log.Ex(failure, logToCrashReport: true);
        context.Tell(Message.CannotSave);
        retries.Schedule(Retry);
    }

    private void Retry()
    {
        retries.Schedule(Retry);
        AsyncUtil.FireAndForget(saveAgain());
    }
}
