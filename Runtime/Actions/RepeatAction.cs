namespace Lattix.Actions;

/// <summary>Runs one step again and again. What a frame has left over at the end of a pass goes into the next.</summary>
/// <param name="count">How many passes; -1 for ever.</param>
public class RepeatAction(IAction other, int count) : IAction
{
    public IAction Loop { get; } = other;

    public int LoopCount { get; } = count;

    /// <summary>Passes completed.</summary>
    public int LoopIdx { get; private set; }

    /// <summary>The time that the completed passes took together.</summary>
    public float PreviousTime { get; private set; }

    public bool Done { get; private set; } = count == 0;

    public float Duration =>
        LoopCount < 0 || Loop.Duration is 0f or float.PositiveInfinity
            ? float.PositiveInfinity
            : PreviousTime + (Loop.Duration * (LoopCount - LoopIdx));

    public float Elapsed => Loop.Duration == 0f ? SecondsOfInstantPasses() : PreviousTime + Loop.Elapsed;

    public bool Update(float dt)
    {
        if (Done)
            return true;

        var duration = Loop.Duration;
        return duration == 0f ? UpdateInstantPass(dt) : UpdatePasses(dt, duration);
    }

    public void Finish()
    {
        while (!Done)
        {
            Loop.Finish();
            LoopIdx++;
            Done = LoopIdx >= LoopCount;
            if (!Done)
                Loop.Rewind();
        }
    }

    public void Rewind()
    {
        Loop.Rewind();
        LoopIdx = 0;
        PreviousTime = 0f;
        Done = LoopCount == 0;
    }

    /// <summary>Prepares another pass; false when there is to be none.</summary>
    protected virtual bool ResetLoop()
    {
        Loop.Rewind();
        return true;
    }

    /// <summary>A step that takes no time runs once a frame.</summary>
    private bool UpdateInstantPass(float dt)
    {
        Loop.Update(dt);
        EndPass(0f);
        return Done;
    }

    private bool UpdatePasses(float dt, float duration)
    {
        var timeLeft = duration - Loop.Elapsed;
        Loop.Update(dt);
        while (timeLeft < dt)
        {
            EndPass(duration);
            if (Done)
                return true;

            dt -= timeLeft;
            Loop.Update(dt);
            timeLeft = duration;
        }

        return false;
    }

    private void EndPass(float duration)
    {
        PreviousTime += duration;
        LoopIdx++;
        Done = (LoopCount >= 0 && LoopIdx >= LoopCount) || !ResetLoop();
    }

    private float SecondsOfInstantPasses()
    {
        var frameRate = World.Current.Rendering.Quality.TargetFrameRate;
        return frameRate > 0 ? LoopIdx / frameRate : 0f;
    }
}

/// <summary>Repeats for as long as the condition holds at the end of a pass.</summary>
public sealed class ConditionalRepeatAction(IAction other, Func<bool> condition) : RepeatAction(other, -1)
{
    public Func<bool> Condition { get; } = condition;

    protected override bool ResetLoop() => Condition() && base.ResetLoop();
}

public static class RepeatActionAdditions
{
    public static RepeatAction RepeatForever(this IAction action) => new(action, -1);

    public static RepeatAction Repeat(this IAction action, int count) => new(action, count);

    public static ConditionalRepeatAction RepeatWhile(this IAction action, Func<bool> condition) => new(action, condition);
}
