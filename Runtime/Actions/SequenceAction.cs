namespace Lattix.Actions;

/// <summary>
/// Runs its steps one after another. Time that a step does not need goes to the next at once, so a chain keeps its exact
/// length whatever the frames are.
/// </summary>
public sealed class SequenceAction : DurationAction
{
    private readonly List<IAction> actions;
    private int currentActionIndex;

    public SequenceAction(params IEnumerable<IAction> actions)
        : base(0f)
    {
        this.actions = [.. actions];
        SumDurations();
    }

    public int Count => actions.Count;

    public SequenceAction Then(IAction? next)
    {
        if (Elapsed > 0f)
            EngineLog.Warning("Adding an action to a SequenceAction that has already started. This may be bad juju.");
        return Insert(actions.Count, next);
    }

    public SequenceAction ButFirst(IAction? next)
    {
        if (Elapsed > 0f)
            EngineLog.Warning("Adding an action to the front of a SequenceAction that has already started. This is bad juju.");
        return Insert(0, next);
    }

    public override bool Update(float dt)
    {
        if (currentActionIndex >= actions.Count)
            return true;

        Elapsed += dt;
        while (currentActionIndex < actions.Count)
        {
            if (!actions[currentActionIndex].UpdateInChain(ref dt))
                return false;

            currentActionIndex++;
        }

        Elapsed = Duration;
        return true;
    }

    public override void Finish()
    {
        Elapsed = Duration;
        while (currentActionIndex < actions.Count)
            actions[currentActionIndex++].Finish();
    }

    public override void Rewind()
    {
        Elapsed = 0f;
        for (var i = Math.Min(currentActionIndex, actions.Count - 1); i >= 0; i--)
            actions[i].Rewind();
        currentActionIndex = 0;
    }

    private SequenceAction Insert(int index, IAction? action)
    {
        if (action is not null)
        {
            actions.Insert(index, action);
            SumDurations();
        }

        return this;
    }

    private void SumDurations()
    {
        Duration = 0f;
        foreach (var action in actions)
            Duration += action.Duration;
    }
}

public static class SequenceActionExtension
{
    /// <summary>Joins the sequence that one of the two already is; otherwise makes one.</summary>
    public static SequenceAction Then(this IAction action, IAction? next) =>
        (action, next) switch
        {
            (SequenceAction sequence, _) => sequence.Then(next),
            (_, SequenceAction sequence) => sequence.ButFirst(action),
            (_, null) => new SequenceAction(action),
            _ => new SequenceAction(action, next),
        };

    public static SequenceAction ButFirst(this IAction action, IAction? next) => next is null ? action.Then(null) : next.Then(action);

    /// <summary>
    /// Moves a step on as one of a chain and takes the time that it needed off <paramref name="dt"/>. A step that takes
    /// time does not begin without any.
    /// </summary>
    /// <returns>True when the step is complete and the next one may follow.</returns>
    internal static bool UpdateInChain(this IAction action, ref float dt)
    {
        var duration = action.Duration;
        if (dt <= 0f && duration > 0f)
            return false;

        var elapsed = action.Elapsed;
        if (!action.Update(dt))
            return false;

        // Never below 0: repeats of unknown length count as endless until they end.
        dt = Math.Max(dt - Math.Max(duration - elapsed, 0f), 0f);
        return true;
    }
}
