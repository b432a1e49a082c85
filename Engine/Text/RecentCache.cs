namespace Engine.Text;

/// <summary>A cache of recently used values. When it is full, it drops everything that has not been used since it was last full.</summary>
internal sealed class RecentCache<TKey, TValue>(int capacity, IEqualityComparer<TKey>? comparer = null)
    where TKey : notnull
{
    private Dictionary<TKey, TValue> recent = new(comparer);
    private Dictionary<TKey, TValue> older = new(comparer);

    public bool TryGet(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        if (recent.TryGetValue(key, out value))
            return true;
        if (!older.Remove(key, out value))
            return false;

        Add(key, value);
        return true;
    }

    /// <summary>Looks up with another kind of key that the comparer knows, such as a part of a text.</summary>
    public bool TryGet<TLookup>(TLookup key, [MaybeNullWhen(false)] out TValue value)
        where TLookup : notnull, allows ref struct
    {
        if (recent.GetAlternateLookup<TLookup>().TryGetValue(key, out value))
            return true;
        if (!older.GetAlternateLookup<TLookup>().Remove(key, out var sameKey, out value))
            return false;

        Add(sameKey, value);
        return true;
    }

    public TValue Add(TKey key, TValue value)
    {
        if (recent.Count >= capacity)
        {
            (recent, older) = (older, recent);
            recent.Clear();
        }

        recent[key] = value;
        return value;
    }
}
