namespace PDLX.Missions;

/// <summary>Listens to the game for one mission and reports the progress that it sees.</summary>
public abstract class MissionTrigger : IDisposable
{
    private Action<int>? listeners;
    private Action? unsubscribe;
    private int heldCount;

    /// <summary>What was reported while nobody listened reaches the first listener at once.</summary>
    public event Action<int> Triggered
    {
        add
        {
            listeners += value;
            var count = heldCount;
            heldCount = 0;
            OnTriggered(count);
        }
        remove => listeners -= value;
    }

    public void Dispose()
    {
        unsubscribe?.Invoke();
        unsubscribe = null;

        // An event that is being raised right now may still call a handler that was just removed.
        listeners = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Registers the removal of a subscription.</summary>
    protected void OnDispose(Action removeSubscription) => unsubscribe += removeSubscription;

    protected void OnTriggered() => OnTriggered(1);

    /// <summary>Ignores counts below 1.</summary>
    protected void OnTriggered(int count)
    {
        if (count < 1)
            return;

        if (listeners is null)
            heldCount += count;
        else
            listeners(count);
    }

    protected void TriggerIf(bool condition) => OnTriggered(condition ? 1 : 0);
}
