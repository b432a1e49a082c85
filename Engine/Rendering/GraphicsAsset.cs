namespace Engine.Rendering;

/// <summary>
/// Something a picture is made of and that several objects share: a mesh, a texture, a material. It needs no window; the
/// device that draws keeps its own copy beside it and brings it up to date when <see cref="Version"/> has moved on.
/// </summary>
public abstract class GraphicsAsset : IDestructible, INamedObject
{
    private static readonly List<WeakReference<GraphicsAsset>> All = [];

    protected GraphicsAsset(string name)
    {
        Name = name;
        lock (All)
        {
            if (All.Count == All.Capacity)
                All.RemoveAll(static entry => !entry.TryGetTarget(out _));
            All.Add(new WeakReference<GraphicsAsset>(this));
        }
    }

    public string Name { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Counts the changes.</summary>
    public int Version { get; private set; }

    /// <summary>What the drawing device keeps of this asset; set by the device.</summary>
    public IDisposable? DeviceCopy { get; set; }

    /// <summary>Every asset of a kind that is in use somewhere.</summary>
    public static IReadOnlyList<T> FindLoaded<T>()
        where T : GraphicsAsset
    {
        lock (All)
            return
            [
                .. All.Select(entry => entry.TryGetTarget(out var asset) ? asset : null).OfType<T>().Where(asset => !asset.IsDestroyed),
            ];
    }

    /// <summary>Frees the device's copy at once. An asset that is merely forgotten is freed later.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    public void MarkChanged() => Version++;

    public override string ToString() => Name;
}
