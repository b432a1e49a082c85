using Engine.Injection;

namespace Lattix.MessageQueue;

/// <summary>Shows nothing and keeps later messages waiting for a while, then ends by itself.</summary>
/// <param name="delay">Seconds; they start anew whenever another message has pushed this one aside.</param>
public sealed class InvisibleActionMessage(float delay = 0f) : IQueueableMessage
{
    private static int autoIncrement;

    private object? dismissal;

    public string ID { get; } = $"invisibleMessage{Interlocked.Increment(ref autoIncrement)}";

    public IQueueableMessageDisplayer? Queue { get; set; }

    [InjectedProperty]
    public IThreadingUtil ThreadingUtil { get; set; } = null!;

    public void Show()
    {
        if (delay <= 0f)
            Dismiss();
        else
            dismissal = ThreadingUtil.RunLater(Dismiss, delay);
    }

    public void Hide()
    {
        ThreadingUtil.CancelRunLater(dismissal);
        dismissal = null;
    }

    private void Dismiss()
    {
        Hide();
        Queue?.MessageDismissed(this, DialogResult.Dismissed);
    }
}
