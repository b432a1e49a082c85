namespace Lattix.Actions;

/// <summary>Runs code once when its time is up, also when it is skipped to its end.</summary>
public abstract class AbstractRunnableAction(float duration) : DurationAction(duration)
{
    private bool done;

    public override bool Update(float dt)
    {
        var isComplete = base.Update(dt);
        if (isComplete)
            RunOnce();
        return isComplete;
    }

    public override void Finish()
    {
        base.Finish();
        RunOnce();
    }

    public override void Rewind()
    {
        base.Rewind();
        done = false;
    }

    protected abstract void Run();

    private void RunOnce()
    {
        if (done)
            return;

        done = true;
        Run();
    }
}

/// <summary>A call; without a delegate a plain wait.</summary>
public sealed class RunnableAction(RunnableAction.DoAction? action, float duration = 0f) : AbstractRunnableAction(duration)
{
    public delegate void DoAction();

    protected override void Run() => action?.Invoke();
}

public static class RunnableActionExtensions
{
    public static SequenceAction ThenRun(this IAction first, RunnableAction.DoAction callback) => first.Then(new RunnableAction(callback));

    public static SequenceAction ThenWait(this IAction first, float waitTime) => first.Then(new RunnableAction(null, waitTime));
}
