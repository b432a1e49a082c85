namespace Engine.Rendering;

/// <summary>
/// A shared mesh, texture or material. It needs no window; the renderer keeps a GPU copy and updates it when <see cref="Version"/>
/// changes.
/// </summary>
public abstract class GraphicsAsset : IDestructible, INamedObject
{
    private static readonly WeakList<GraphicsAsset> All = new();

    protected GraphicsAsset(string name)
    {
        Name = name;
        All.Add(this);
    }

    public string Name { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Increases with every change.</summary>
    public int Version { get; private set; }

    /// <summary>The renderer's GPU copy; set by the renderer.</summary>
    public IDisposable? DeviceCopy { get; set; }

    /// <summary>Every asset of a kind that is in use somewhere.</summary>
    public static IReadOnlyList<T> FindLoaded<T>()
        where T : GraphicsAsset => [.. All.ToArray().OfType<T>()];

    /// <summary>Frees the GPU copy at once; otherwise it is freed after garbage collection.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    public void MarkChanged() => Version++;

    public override string ToString() => Name;
}
