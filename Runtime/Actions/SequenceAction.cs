/*
 * Plays a list of actions as one action: each frame's time goes to the current step, and what that
 * step leaves over goes to the next within the same frame. currentActionIndex marks the step in
 * progress; Update and Finish move it forward and Rewind returns it to 0. Duration is the sum of
 * the steps' durations and is added up again after each insertion.
 */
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
        // With steps of 1 s and 2 s, a first dt of 1.5 completes the first step, leaves 0.5 for
        // the second and returns false.
        while (currentActionIndex < actions.Count)
        {
            if (!actions[currentActionIndex].UpdateInChain(ref dt))
                return false;

            currentActionIndex++;
        }

        // Elapsed has taken in the whole dt, so time past the end is cut off here.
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
        // Goes backwards from the step in progress, as later ones have not begun. Min covers a
        // finished chain, whose index equals Count; an empty list starts at -1 and skips the loop.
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
