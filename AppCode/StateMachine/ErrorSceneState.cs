using PDLX.TestLab;

namespace PDLX.StateMachine;

/// <summary>The game cannot go on. Only a new start helps.</summary>
public sealed class ErrorSceneState : BaseState
{
    public const string SceneName = "InitializationError";

    public event EventHandler? ErrorOccurred;

    public override void Enter()
    {
        base.Enter();
        World.Current.Scenes.Load(SceneName);
        ErrorOccurred?.Invoke(this, EventArgs.Empty);
        GameLoopTestUtil.FailScenario("Initialization error scene reached.");
    }
}
