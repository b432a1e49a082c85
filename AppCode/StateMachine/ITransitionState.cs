namespace PDLX.StateMachine;

/// <summary>A state that lasts as long as something moves on the screen.</summary>
public interface ITransitionState
{
    void ReportTransitionComplete();

    /// <summary>Ends when the machine leaves the state.</summary>
    Task WaitForTransitionToCompleteAsync();
}
