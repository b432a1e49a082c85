namespace Lattix.Actions;

/// <summary>The queue of steps of one scene object; moves them on every frame.</summary>
public sealed class ActionRunner : Component
{
    /// <summary>A limit that only a step which keeps queueing itself can reach.</summary>
    private const int MostStepsFinishedAtOnce = 100_000;

    private readonly List<IAction> actions = [];

    // Which entry the parallel walk is at, and which one it removes when the step there is complete.
    private int currentUpdatingIndex;
    private int indexToRemove;

    /// <summary>Runs all queued steps side by side instead of one after another.</summary>
    public bool RunInParallel { get; set; }

    /// <summary>Removes this runner, not its object, once the queue is empty.</summary>
    public bool DisposeOnFinish { get; set; }

    /// <summary>Whether <see cref="FinishToNextBreakPoint"/> may skip the queue's steps.</summary>
    public bool Finishable { get; set; } = true;

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool UnscaledTime { get; set; }

    /// <summary>True once the runner is being destroyed; nothing may be queued on it then.</summary>
    [NotSerialized]
    public bool Destroyed { get; set; }

    public int Count => actions.Count;

    /// <param name="compositeWithLastAction">Runs it beside the last queued step, unless that is a break point.</param>
    public void AddAction(IAction action, bool compositeWithLastAction = false)
    {
        if (compositeWithLastAction && actions.Count > 0 && actions[^1] is not BreakPointAction)
            actions[^1] = new CompositeAction(actions[^1], action);
        else
            actions.Add(action);
    }

    public void AddAction(RunnableAction.DoAction action) => AddAction(new RunnableAction(action));

    public void AddWait(float duration) => AddAction(new RunnableAction(null, duration));

    /// <summary>Marks how far <see cref="FinishToNextBreakPoint"/> skips.</summary>
    public void AddBreakPoint()
    {
        if (actions.Count > 0 && actions[0] is not BreakPointAction)
            actions.Add(new BreakPointAction());
    }

    /// <summary>Brings everything up to the next break point, or all, to its end state at once.</summary>
    public void FinishToNextBreakPoint()
    {
        if (!Finishable)
            return;

        for (var finished = 0; actions.Count > 0; finished++)
        {
            if (finished == MostStepsFinishedAtOnce)
            {
                EngineLog.Error($"The actions of '{Name}' queue new ones without end.", this);
                return;
            }

            var action = actions[0];
            actions.RemoveAt(0);
            action.Finish();
            if (action is BreakPointAction)
                return;
        }
    }

    /// <summary>Takes a step out without finishing it; a step may also take itself out.</summary>
    public bool RemoveAction(IAction action)
    {
        var index = actions.IndexOf(action);
        if (index < 0)
            return false;

        actions.RemoveAt(index);
        if (index <= currentUpdatingIndex)
            currentUpdatingIndex--;
        if (index == indexToRemove)
            indexToRemove = -1;
        else if (index < indexToRemove)
            indexToRemove--;
        return true;
    }

    /// <summary>Drops the queue without finishing anything.</summary>
    public void RemoveAllActions()
    {
        actions.Clear();
        currentUpdatingIndex = -1;
        indexToRemove = -1;
    }

    public List<IAction> GetActions() => [.. actions];

    protected override void Update()
    {
        var dt = UnscaledTime ? Clock.UnscaledDeltaTime : Clock.DeltaTime;
        if (RunInParallel)
            UpdateAll(dt);
        else
            UpdateInOrder(dt);

        if (DisposeOnFinish && actions.Count == 0)
        {
            Destroyed = true;
            Destroy();
        }
    }

    private void UpdateAll(float dt)
    {
        for (currentUpdatingIndex = 0; currentUpdatingIndex < actions.Count; currentUpdatingIndex++)
        {
            indexToRemove = currentUpdatingIndex;
            if (actions[currentUpdatingIndex].Update(dt) && indexToRemove >= 0)
            {
                actions.RemoveAt(indexToRemove);
                currentUpdatingIndex--;
            }
        }
    }

    /// <summary>At most as many steps end in a frame as were queued when it began, so a call that queues itself runs once a frame.</summary>
    private void UpdateInOrder(float dt)
    {
        for (var budget = actions.Count; budget > 0; budget = Math.Min(budget - 1, actions.Count))
        {
            var head = actions[0];
            if (!head.UpdateInChain(ref dt))
                return;

            actions.Remove(head);
        }
    }

    private sealed class BreakPointAction : IAction
    {
        public float Duration => 0f;

        public float Elapsed => 0f;

        public bool Update(float dt) => true;

        public void Finish() { }

        public void Rewind() { }
    }
}
