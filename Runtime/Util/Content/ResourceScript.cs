namespace Lattix.Util.Content;

/// <summary>Holds assets by index, so that a template can carry them.</summary>
public class ResourceScript : Component
{
    [Serialized]
    private object?[] storage = [];

    /// <summary>Null when the place is empty or holds something else.</summary>
    public T? FetchItem<T>(int index)
        where T : class => index < storage.Length ? storage[index] as T : null;

    public void StoreItem(int index, object? value)
    {
        if (index >= storage.Length)
            Array.Resize(ref storage, index + 1);
        storage[index] = value;
    }
}
