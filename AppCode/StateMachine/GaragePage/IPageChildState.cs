namespace PDLX.StateMachine.GaragePage;

/// <summary>A view within a page that has to be closed before the page can be left.</summary>
public interface IPageChildState
{
    /// <summary>The transition state that leads back to the page's main view.</summary>
    Type ExitToParentState { get; }

    /// <summary>Asks the player, if leaving the view would lose something.</summary>
    /// <returns>False when the player stays.</returns>
    Task<bool> ConfirmExitAsync() => Task.FromResult(true);
}
