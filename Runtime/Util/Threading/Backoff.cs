namespace Lattix.Util.Threading;

/// <summary>Repeats a failed operation later, waiting twice as long after each failure in a row.</summary>
internal sealed class Backoff(IThreadingUtil threadingUtil)
{
    private const float FirstDelaySeconds = 15f;
    private const float LongestDelaySeconds = 240f;

    private float delaySeconds = FirstDelaySeconds;
    private object? receipt;

    /// <summary>Replaces a retry that is still waiting.</summary>
    public void Schedule(Action retry)
    {
        threadingUtil.CancelRunLater(receipt);
        receipt = threadingUtil.RunLater(retry, delaySeconds);
        delaySeconds = Math.Min(delaySeconds * 2, LongestDelaySeconds);
    }

    public void Reset()
    {
        threadingUtil.CancelRunLater(receipt);
        delaySeconds = FirstDelaySeconds;
    }
}
