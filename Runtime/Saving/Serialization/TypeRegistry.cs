/*
 * Maps types to entries: Set adds to an ordered array, and Find returns the last entry that fits,
 * caching each answer, even null, until the next Set.
 */
using System.Collections.Concurrent;

namespace Lattix.Saving.Serialization;

/// <summary>One entry for each type or family of types. The latest that fits a type counts.</summary>
internal sealed class TypeRegistry<T>
    where T : class
{
    private readonly ConcurrentDictionary<Type, T?> found = new();
    private (Type Type, T Entry, bool IncludesSubclasses)[] entries = [];

    public void Set(Type type, T entry, bool includeSubclasses)
    {
        // A family entry survives a later entry for exactly its type, which must not take the
        // family's subclasses away. Otherwise the earlier entry of that type is replaced.
        entries =
        [
            .. entries.Where(earlier => earlier.Type != type || (earlier.IncludesSubclasses && !includeSubclasses)),
            (type, entry, includeSubclasses),
        ];
        found.Clear();
    }

    public T? Find(Type type) => found.GetOrAdd(type, static (wanted, registry) => registry.Search(wanted), this);

    private T? Search(Type wanted) =>
        entries.LastOrDefault(entry => entry.Type == wanted || (entry.IncludesSubclasses && entry.Type.IsAssignableFrom(wanted))).Entry;
}
