namespace Engine.Objects;

/// <summary>A scene load in progress.</summary>
public sealed class SceneLoad(string name, SceneLoadMode mode)
{
    /// <summary>The progress at which a load waits for <see cref="MayActivate"/>.</summary>
    public const float ReadyToActivate = 0.9f;

    private readonly TaskCompletionSource<Scene> completion = new();
    private readonly TaskCompletionSource ready = new();

    public string Name { get; } = name;

    public SceneLoadMode Mode { get; } = mode;

    /// <summary>While false, the built scene waits and is not activated.</summary>
    public bool MayActivate { get; set; } = true;

    public float Progress { get; internal set; }

    /// <summary>Completes with the scene, on the main thread.</summary>
    public Task<Scene> Task => completion.Task;

    /// <summary>Ends when the scene stands built and only waits for <see cref="MayActivate"/>.</summary>
    internal Task Ready => ready.Task;

    internal bool IsCancelled { get; private set; }

    /// <summary>Cancels a load whose scene has not been activated.</summary>
    public void Cancel()
    {
        IsCancelled = true;
        completion.TrySetCanceled();
    }

    internal void Hold()
    {
        Progress = ReadyToActivate;
        ready.SetResult();
    }

    internal void Complete(Scene scene)
    {
        Progress = 1f;
        completion.SetResult(scene);
    }

    internal void Fail(Exception failure)
    {
        ready.SetException(failure);

        // Nobody awaits a cancelled load.
        completion.TrySetException(failure);
    }
}
