namespace Lattix.Actions;

/// <summary>Chains steps one after another.</summary>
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
