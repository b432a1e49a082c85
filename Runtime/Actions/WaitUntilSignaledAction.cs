using Engine.UI.Animation;

namespace Lattix.Actions;

/// <summary>Waits until somebody, such as the end of an animation, sets <see cref="Signaled"/>.</summary>
/// <param name="skipSignal">Called when the wait is skipped.</param>
/// <param name="skipTrigger">Tells the animator that the wait is skipped.</param>
public sealed class WaitUntilSignaledAction(Animator? animator, WaitUntilSignaledAction.OnSkipSignal? skipSignal, string skipTrigger)
    : IAction
{
    public delegate void OnSkipSignal();

    /// <summary>Ends one wait and is off again afterwards.</summary>
    public bool Signaled { get; set; }

    public float Duration => 0f;

    public float Elapsed => 0f;

    public bool Update(float dt)
    {
        var isSignaled = Signaled;
        Signaled = false;
        return isSignaled;
    }

    public void Finish()
    {
        animator.OrNone()?.SetTrigger(skipTrigger);
        Signaled = true;
        skipSignal?.Invoke();
    }

    public void Rewind() => Signaled = false;
}
