namespace PDLX.StateMachine;

/// <summary>Waits until whoever plays the transition reports its end. Then the machine moves on in the next frame.</summary>
/// <typeparam name="T">The state that follows.</typeparam>
public abstract class TransitionState<T> : BaseState, ITransitionState
    where T : IState
{
    private bool isTransitioning;
    private TaskCompletionSource? completion;

    public event EventHandler? BeginTransition;

    public event EventHandler? FinishTransition;

    public override void Enter()
    {
        base.Enter();

        // Set before the event, because a listener may be done at once.
        isTransitioning = true;
        BeginTransition?.Invoke(this, EventArgs.Empty);
    }

    public override void Update()
    {
        if (!isTransitioning)
            StateMachine.TransitionTo(typeof(T));
    }

    public override void Exit()
    {
        base.Exit();
        FinishTransition?.Invoke(this, EventArgs.Empty);
        completion?.TrySetResult();
        completion = null;
    }

    public void ReportTransitionComplete() => isTransitioning = false;

    public Task WaitForTransitionToCompleteAsync() => (completion ??= new TaskCompletionSource()).Task;
}
