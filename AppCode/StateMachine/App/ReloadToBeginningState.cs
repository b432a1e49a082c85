using Engine.Assets;
using PDLX.Services;
using PDLX.StateMachine.Game;

namespace PDLX.StateMachine.App;

/// <summary>Replaces everything of the old save game with an empty scene, and then starts the game again.</summary>
public sealed class ReloadToBeginningState(SceneLoadService sceneLoader, GameRunningState running) : LoadSceneState(sceneLoader)
{
    public const string Scene = "Reload";

    protected override AssetReference SceneName => new(Scene);

    /// <summary>Between two accounts no save game is current for a while.</summary>
    protected override bool HasAllForScene => running.GameStateMachineFactory is not null;

    protected override void OnSceneLoaded() => StateMachine.TransitionTo<GameRunningState>();
}
