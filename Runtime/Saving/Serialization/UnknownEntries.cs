using System.Collections;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// What a stored member holds of items that the catalogue lacks, such as those of a hosted configuration that has not arrived. The game
/// does not see it. It is stored again until something else has taken its place, and counts once the item is there at a load.
/// </summary>
internal sealed class UnknownEntries
{
    /// <summary>A place is the index in a list or the key in a map; null stands for the member as a whole.</summary>
    private readonly List<(object? Place, object? Stored)> entries;

    private UnknownEntries(List<(object? Place, object? Stored)> entries) => this.entries = entries;

    /// <param name="stored">The member's plain value.</param>
    /// <param name="made">What it has turned into.</param>
    /// <returns>Null when everything is known.</returns>
    public static UnknownEntries? Find(object? stored, object made)
    {
        var missing = (stored, made) switch
        {
            (JsonMap, ReflectionSerializable) when IsUnknown(made) => [(null, stored)],
            (JsonMap map, IDictionary known) when HasGaps(known, map.Count) => FindMissing(
                map.Select(static entry => ((object?)entry.Key, entry.Value, entry.Value)),
                known
            ),
            (List<object?> pairs, IDictionary known) when HasGaps(known, pairs.Count) => FindMissing(
                pairs.OfType<JsonMap>().Select(static pair => (KeyOf(pair), pair[ReflectionSerializer.ValueKey], (object?)pair)),
                known
            ),
            (List<object?> list, IList known) when HasUnknown(known) => list.Index()
                .Where(entry => entry.Item is not null && IsUnknown(known[entry.Index]))
                .Select(static entry => ((object?)entry.Index, entry.Item)),
            _ => null,
        };
        return missing?.ToList() is { Count: > 0 } entries ? new UnknownEntries(entries) : null;
    }

    /// <param name="current">The member's plain value, which may be changed.</param>
    /// <param name="hasPlaces">Null entries of a list are empty places, and nothing may be appended to it.</param>
    /// <returns>The value to store.</returns>
    public object? PutBack(object? current, bool hasPlaces)
    {
        // An entry whose place the game has filled is dropped for good, even if that place becomes empty again.
        entries.RemoveAll(entry => !TryPutBack(ref current, entry.Place, entry.Stored, hasPlaces));
        return current;
    }

    private static bool IsUnknown(object? made) => made is null || (made is ReflectionSerializable record && !record.IsValidInCollection());

    private static bool HasGaps(IDictionary known, int storedCount) => known.Count < storedCount || HasUnknown(known.Values);

    private static bool HasUnknown(ICollection made) => made.Cast<object?>().Any(IsUnknown);

    private static IEnumerable<(object? Place, object? Stored)> FindMissing(
        IEnumerable<(object? Key, object? Value, object? Stored)> stored,
        IDictionary known
    )
    {
        var keys = new HashSet<object?>();
        foreach (DictionaryEntry entry in known)
        {
            if (!IsUnknown(entry.Value))
                keys.Add(ReflectionSerializer.ConvertObject(entry.Key));
        }

        return stored
            .Where(entry => entry.Value is not null && !keys.Contains(entry.Key))
            .Select(static entry => (entry.Key, entry.Stored));
    }

    private static object? KeyOf(object? pair) => (pair as JsonMap)?.GetValueOrDefault(ReflectionSerializer.KeyKey);

    private static bool TryPutBack(ref object? current, object? place, object? stored, bool hasPlaces)
    {
        switch (current)
        {
            case null when place is null:
                current = stored;
                return true;
            case JsonMap map when place is string key:
                return map.TryAdd(key, stored);
            case List<object?> list when place is int index && index < list.Count && list[index] is null:
                list[index] = stored;
                return true;
            case List<object?> list when place is int ? !hasPlaces : !list.Exists(pair => Equals(KeyOf(pair), place)):
                list.Add(stored);
                return true;
            default:
                return false;
        }
    }
}
