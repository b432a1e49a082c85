using System.Runtime.CompilerServices;

namespace Lattix.Util;

/// <summary>
/// Attaches values to objects without keeping these alive. An object is only equal to itself. An object that is gone, or that
/// the engine has destroyed, has no entry any more.
/// </summary>
public sealed class WeakIdentityDictionary<TKey, TValue> where TKey : class
{
    private readonly ConditionalWeakTable<TKey, StrongBox<TValue?>> entries = [];

    public int Count => Living.Count();

    private IEnumerable<KeyValuePair<TKey, StrongBox<TValue?>>> Living => entries.Where(static entry => entry.Key.IsAlive());

    /// <summary>Reading an unknown key gives the default.</summary>
    [MaybeNull]
    public TValue this[TKey? key]
    {
        get => Find(key) is { } entry ? entry.Value : default;
        set => entries.AddOrUpdate(key ?? throw new ArgumentNullException(nameof(key)), new StrongBox<TValue?>(value));
    }

    public bool ContainsKey(TKey? key) => Find(key) is not null;

    /// <returns>True when there was a value.</returns>
    public bool Remove(TKey? key)
    {
        var removed = Find(key);
        if (key is not null)
            entries.Remove(key);
        return removed is { Value: not null };
    }

    public void Clear() => entries.Clear();

    public override string ToString() =>
        $"{{{string.Join(", ", Living.Select(static entry => $"{entry.Key}={entry.Value.Value}"))}}}";

    private StrongBox<TValue?>? Find(TKey? key) =>
        key.IsAlive() && entries.TryGetValue(key, out var entry) ? entry : null;
}
