namespace PDLX.StateMachine.App;

/// <summary>Nothing of the game runs any more, so that its local data can be deleted.</summary>
public sealed class ExitGameState : BaseState;
