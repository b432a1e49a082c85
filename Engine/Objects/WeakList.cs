namespace Engine.Objects;

/// <summary>Lists objects for as long as something else uses them. Thread-safe.</summary>
internal sealed class WeakList<T>
    where T : class, IDestructible
{
    private readonly List<WeakReference<T>> entries = [];

    public void Add(T item)
    {
        lock (entries)
        {
            if (entries.Count == entries.Capacity)
                entries.RemoveAll(static entry => !entry.TryGetTarget(out _));
            entries.Add(new WeakReference<T>(item));
        }
    }

    /// <summary>Those that exist and are not destroyed, in the order of adding.</summary>
    public T[] ToArray()
    {
        lock (entries)
            return [.. entries.Select(static entry => entry.TryGetTarget(out var item) ? item.OrNone() : null).OfType<T>()];
    }
}
