namespace PDLX.StateMachine;

/// <summary>Lasts until the end of the transition animation is reported. The machine moves on in the next frame.</summary>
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

        // Set before the event, because a handler may report completion immediately.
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
