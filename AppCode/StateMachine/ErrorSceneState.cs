using PDLX.Menu.Loading;
using PDLX.TestLab;

namespace PDLX.StateMachine;

/// <summary>A fatal error. Nothing leaves this state; the game has to be restarted.</summary>
public sealed class ErrorSceneState(LoadingScreenLocator loadingScreens) : BaseState
{
    public const string SceneName = "InitializationError";

    public event EventHandler? ErrorOccurred;

    public override void Enter()
    {
        base.Enter();
        World.Current.Scenes.Load(SceneName);
        loadingScreens.Current?.HideWipeImmediate();
        ErrorOccurred?.Invoke(this, EventArgs.Empty);
        GameLoopTestUtil.FailScenario("Initialization error scene reached.");
    }
}
