using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>Tells the player when the device does not take the game any more. It then tries again by itself, and tells when that works.</summary>
internal sealed class WriteFailureNotice(SaveManager manager)
{
    private readonly Backoff retries = new(manager.ThreadingUtil);
    private bool isFailing;

    public void OnWriteFailureChanged() => manager.ThreadingUtil.RunOnEngineMainThread(Update);

    private void Update()
    {
        var failure = manager.Backing.WriteFailure;
        if (isFailing == failure is not null)
            return;

        isFailing = failure is not null;
        if (failure is null)
        {
            retries.Reset();
            manager.DisplayMessage(Message.SavesAgain);
            return;
        }

        Log.Ex(failure, logToCrashReport: true);
        manager.DisplayMessage(Message.CannotSave);
        retries.Schedule(Retry);
    }

    private void Retry()
    {
        retries.Schedule(Retry);
        AsyncUtil.FireAndForget(manager.SaveAgainAsync());
    }
}
