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
