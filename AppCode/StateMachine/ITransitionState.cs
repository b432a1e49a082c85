namespace PDLX.StateMachine;

/// <summary>A state that lasts as long as a transition animation.</summary>
public interface ITransitionState
{
    void ReportTransitionComplete();

    /// <summary>Completes when the machine leaves the state.</summary>
    Task WaitForTransitionToCompleteAsync();
}
