using System.Collections;

namespace Lattix.Actions;

/// <summary>
/// A step that takes a known time. Steps are put together with operators: <c>first + second</c> one after the other,
/// <c>first + 0.5f</c> with a wait, <c>first + (() => …)</c> with a call, <c>first &amp; second</c> side by side,
/// <c>first * 3</c> repeated (-1 for ever).
/// </summary>
public abstract class DurationAction(float duration) : IAction
{
    public float Duration { get; protected set; } = duration;

    public float Elapsed { get; protected set; }

    public static SequenceAction operator +(DurationAction first, IAction second) => first.Then(second);

    public static SequenceAction operator +(DurationAction first, float waitTime) => first.ThenWait(waitTime);

    public static SequenceAction operator +(float waitTime, DurationAction second) => new RunnableAction(null, waitTime).Then(second);

    public static SequenceAction operator +(DurationAction first, RunnableAction.DoAction callback) => first.ThenRun(callback);

    public static CompositeAction operator &(DurationAction first, IAction second) => first.And(second);

    public static RepeatAction operator *(DurationAction action, int count) =>
        count is < 0 or int.MaxValue ? action.RepeatForever() : action.Repeat(count);

    public virtual bool Update(float dt)
    {
        var time = Elapsed + dt;
        var isComplete = time >= Duration;
        Elapsed = isComplete ? Duration : time;
        return isComplete;
    }

    public virtual void Rewind() => Elapsed = 0f;

    public virtual void Finish() => Elapsed = Duration;

    /// <summary>Runs the step as a routine, without a runner.</summary>
    public IEnumerator AsCoroutine(bool ignoreTimeScale = false)
    {
        var clock = World.Current.Clock;
        while (!Update(ignoreTimeScale ? clock.UnscaledDeltaTime : clock.DeltaTime))
            yield return null;
        yield return null;
    }
}
