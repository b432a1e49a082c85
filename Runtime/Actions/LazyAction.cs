namespace Lattix.Actions;

/// <summary>A step that is built when it first runs, so that it can depend on the state at that time.</summary>
/// <param name="evaluator">Gives null when there is nothing to do.</param>
public sealed class LazyAction(LazyAction.ActionEvaluator evaluator) : IAction
{
    private IAction? innerAction;

    public delegate IAction? ActionEvaluator();

    public float Duration => innerAction?.Duration ?? 0f;

    public float Elapsed => innerAction?.Elapsed ?? 0f;

    public bool Update(float dt) => (innerAction ??= evaluator())?.Update(dt) ?? true;

    public void Finish() => (innerAction ??= evaluator())?.Finish();

    /// <summary>The next run builds the step anew.</summary>
    public void Rewind()
    {
        innerAction?.Rewind();
        innerAction = null;
    }
}
