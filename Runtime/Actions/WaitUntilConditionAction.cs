namespace Lattix.Actions;

/// <summary>Waits until a condition holds; it is asked in every frame.</summary>
public sealed class WaitUntilConditionAction(Func<bool> condition) : IAction
{
    public Func<bool> Condition { get; } = condition;

    public float Duration => 0f;

    public float Elapsed => 0f;

    public bool Update(float dt) => Condition();

    public void Finish() { }

    public void Rewind() { }
}
