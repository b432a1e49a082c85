namespace PDLX.StateMachine.GaragePage;

/// <summary>A view within a page that has to be closed before the page can be left.</summary>
public interface IPageChildState
{
    /// <summary>The transition state that leads back to the page's main view.</summary>
    Type ExitToParentState { get; }
}
