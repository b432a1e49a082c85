using Engine.Assets;
using Lattix.Util.Diagnostics;
using PDLX.Gameplay.Haptics;
using PDLX.Gameplay.Tuning;
using PDLX.Services;

namespace PDLX.StateMachine.Game;

/// <summary>Loads the main menu's scene, unless it is loaded already.</summary>
public sealed class LoadMainMenuState(SceneLoadService sceneLoader) : LoadSceneState(sceneLoader)
{
    public const string Scene = "MainMenu";

    /// <summary>The argument is true when the scene was loaded already; <see cref="EndLoad"/> is then raised first.</summary>
    public event EventHandler<bool>? BeginLoad;

    public event EventHandler? EndLoad;

    /// <summary>Makes the next load replace the loaded menu, whose pages have already closed for a race.</summary>
    public bool NeedsFreshScene { get; set; }

    protected override AssetReference SceneName => new(Scene);

    protected override bool SkipIfAlreadyLoaded => !NeedsFreshScene;

    public override void Enter()
    {
        MemoryStatsBridge.LogSnapshot("before-menu-load");
        RacingTimeScaleMultipliers.ClearAll();
        RacingVibrationMultipliers.ClearAll();
        var wasLoaded = SkipIfAlreadyLoaded && SceneLoader.IsSceneLoaded(Scene);
        base.Enter();
        BeginLoad?.Invoke(this, wasLoaded);
    }

    protected override void OnSceneLoaded()
    {
        NeedsFreshScene = false;
        MemoryStatsBridge.LogSnapshot("menu-loaded");
        EndLoad?.Invoke(this, EventArgs.Empty);
        StateMachine.TransitionTo<MainMenuState>();
    }
}
