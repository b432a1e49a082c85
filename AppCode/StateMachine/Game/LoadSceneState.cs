using Engine.Assets;
using PDLX.Services;

namespace PDLX.StateMachine.Game;

/// <summary>Loads a scene and then moves on. Leaving the state earlier cancels the load.</summary>
public abstract class LoadSceneState(SceneLoadService sceneLoader) : BaseState
{
    private CancellationTokenSource? cancellation;
    private Task? loadTask;
    private bool isLoading;

    /// <summary>The loaded scene is activated once this returns true, or immediately if null.</summary>
    public Func<bool>? CanActivate { get; set; }

    protected SceneLoadService SceneLoader => sceneLoader;

    protected abstract AssetReference SceneName { get; }

    protected virtual SceneLoadMode LoadSceneMode => SceneLoadMode.Single;

    protected virtual bool SkipIfAlreadyLoaded => false;

    /// <summary>False while something that the scene needs in its first frame is still loading.</summary>
    protected virtual bool HasAllForScene => true;

    public override void Enter()
    {
        isLoading = true;
        base.Enter();
        cancellation = new CancellationTokenSource();
        loadTask = LoadSceneAsync(cancellation.Token);
    }

    public override void Exit()
    {
        base.Exit();
        if (cancellation is not null && isLoading)
            Log.E($"Exiting load scene state before finished loading '{SceneName}'. This will lead to a memory leak.");
        cancellation?.Cancel();
        cancellation?.Dispose();
        cancellation = null;
    }

    /// <summary>Completes when the load has stopped, or immediately when none is running.</summary>
    public Task CancelCurrentSceneLoadAsync()
    {
        if (loadTask is not { IsCompleted: false })
            return Task.CompletedTask;

        cancellation?.Cancel();
        return loadTask;
    }

    public bool CanActivateScene() => HasAllForScene && (CanActivate?.Invoke() ?? true);

    /// <summary>Called when the scene is active, if the state is still current.</summary>
    protected abstract void OnSceneLoaded();

    private async Task LoadSceneAsync(CancellationToken left)
    {
        var scene = SceneName;
        try
        {
            if (!SkipIfAlreadyLoaded || !SceneLoader.IsSceneLoaded(scene.Address))
                await SceneLoader.LoadSceneAsync(scene, LoadSceneMode, CanActivateScene, left);
            isLoading = false;
            if (!left.IsCancellationRequested)
                OnSceneLoaded();
        }
        catch (OperationCanceledException)
        {
            isLoading = false;
            Log.D($"LoadSceneAsync cancelled for {scene}");
        }
        catch (Exception failure)
        {
            isLoading = false;
            Log.E($"Failed to load {scene}");
            Log.Ex(failure);
            StateMachine.TransitionTo<ErrorSceneState>();
        }
    }
}
