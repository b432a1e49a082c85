using Engine.Assets;
using Lattix.Saving;
using PDLX.Services;
using PDLX.StateMachine.Game;

namespace PDLX.StateMachine.App;

/// <summary>Replaces the old save game's scenes with an empty one, and then restarts the game.</summary>
public sealed class ReloadToBeginningState(SceneLoadService sceneLoader, AbstractSaveManager saves) : LoadSceneState(sceneLoader)
{
    public const string Scene = "Reload";

    protected override AssetReference SceneName => new(Scene);

    /// <summary>No save game is current while the account changes.</summary>
    protected override bool HasAllForScene => saves.HasCurrentSaveGame;

    protected override void OnSceneLoaded() => StateMachine.TransitionTo<GameRunningState>();
}
