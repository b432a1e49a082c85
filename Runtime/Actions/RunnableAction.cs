/*
 * Wraps a delegate as a step for a sequence, and offers shorthands that append a call or a pause
 * to another step.
 */
namespace Lattix.Actions;

/// <summary>A call; without a delegate a plain wait.</summary>
public sealed class RunnableAction(RunnableAction.DoAction? action, float duration = 0f) : AbstractRunnableAction(duration)
{
    public delegate void DoAction();

    protected override void Run() => action?.Invoke();
}

public static class RunnableActionExtensions
{
    public static SequenceAction ThenRun(this IAction first, RunnableAction.DoAction callback) => first.Then(new RunnableAction(callback));

    /// <summary>
    /// The null delegate makes Run do nothing, so only the duration counts.
    /// </summary>
    public static SequenceAction ThenWait(this IAction first, float waitTime) => first.Then(new RunnableAction(null, waitTime));
}
