/*
 * Collects the changes between two states as texts in a list that the caller supplies. The
 * collection methods pair entries by index or key and hand each pair to an adder. By default that
 * is AddNewIfDifferent, which treats an entry as one value; a custom adder can look inside the
 * entry and add several differences with longer paths.
 */
using Lattix.Util.Text;

namespace Lattix.Saving.Serialization;

/// <summary>One value that changed, as texts. Paths read like Game.Cars.2.Level.</summary>
public sealed record Difference(string Path, string OriginalValue, string NewValue)
{
    /// <summary>Adds what differs between two entries of a collection.</summary>
    public delegate void DifferenceAdder<in T>(List<Difference> differences, string? prefix, string name, T? originalValue, T? newValue)
        where T : class;

    /// <summary>
    /// "Game.Cars" and "2" give "Game.Cars.2"; without a prefix the name stands alone, with no
    /// leading dot.
    /// </summary>
    public static string AppendPath(string? prefix, string name) => string.IsNullOrEmpty(prefix) ? name : $"{prefix}.{name}";

    /// <param name="toString">Null takes the value's own text.</param>
    public static void AddNewIfDifferent<T>(
        List<Difference> differences,
        string? prefix,
        string name,
        T? originalValue,
        T? newValue,
        Func<T?, string>? toString = null
    )
    {
        toString ??= static value => value.SafeToString();
        // Relies on the value's own equality, so a class that does not override Equals differs
        // whenever the instances differ. Two nulls are equal.
        if (!Equals(originalValue, newValue))
            differences.Add(new Difference(AppendPath(prefix, name), toString(originalValue), toString(newValue)));
    }

    /// <summary>Compares entries at the same places. A missing collection is one difference.</summary>
    /// <param name="elementDifferenceAdder">Null compares the entries as whole values.</param>
    public static void CollectEnumerableDifferences<T>(
        List<Difference> differences,
        string listPrefix,
        IEnumerable<T?>? originalValue,
        IEnumerable<T?>? newValue,
        Func<T?, string>? toString = null,
        DifferenceAdder<T>? elementDifferenceAdder = null
    )
        where T : class
    {
        toString ??= static value => value.SafeToString();
        elementDifferenceAdder ??= (all, prefix, name, original, updated) =>
            AddNewIfDifferent(all, prefix, name, original, updated, toString);
        if (originalValue is null || newValue is null)
        {
            // At least one side is null here, so this is true unless both are. From null to the
            // entries a and b, the new text is "{a, b}".
            if (originalValue != newValue)
                differences.Add(new Difference(listPrefix, Describe(originalValue), Describe(newValue)));
            return;
        }

        // Arrays give the lengths and enumerate each source only once.
        var (originals, updates) = (originalValue.ToArray(), newValue.ToArray());
        // Runs to the longer length, with null for the missing side: from [a, b] to [a, c, d],
        // place 1 gives b to c and place 2 gives null to d. An entry inserted at the front shifts
        // all later ones, so they are compared with their former neighbours.
        for (var i = 0; i < Math.Max(originals.Length, updates.Length); i++)
            elementDifferenceAdder(
                differences,
                listPrefix,
                i.ToStringInvariant(),
                originals.ElementAtOrDefault(i),
                updates.ElementAtOrDefault(i)
            );

        string Describe(IEnumerable<T?>? values) =>
            values is null ? toString(default) : $"{{{string.Join(", ", values.Select(toString))}}}";
    }

    /// <summary>First what the new map has, then what it lacks. A missing map is one difference.</summary>
    /// <inheritdoc cref="CollectEnumerableDifferences"/>
    public static void CollectDictionaryDifferences<TKey, TValue>(
        List<Difference> differences,
        string dictionaryPrefix,
        IReadOnlyDictionary<TKey, TValue?>? originalValue,
        IReadOnlyDictionary<TKey, TValue?>? newValue,
        Func<TKey, string>? keyToString = null,
        Func<TValue?, string>? valueToString = null,
        DifferenceAdder<TValue>? valueDifferenceAdder = null
    )
        where TValue : class
    {
        keyToString ??= static key => key.SafeToString();
        valueToString ??= static value => value.SafeToString();
        valueDifferenceAdder ??= (all, prefix, name, original, updated) =>
            AddNewIfDifferent(all, prefix, name, original, updated, valueToString);
        if (originalValue is null || newValue is null)
        {
            if (originalValue != newValue)
                differences.Add(new Difference(dictionaryPrefix, Describe(originalValue), Describe(newValue)));
            return;
        }

        // A key that the old map lacks yields null as its original. From {a=x, b=y} to {b=z, c=w},
        // this loop reports b from y to z and c from null to w; the next reports a from x to null.
        foreach (var (key, updated) in newValue)
            valueDifferenceAdder(differences, dictionaryPrefix, keyToString(key), originalValue.GetValueOrDefault(key), updated);
        // Keys in both maps were compared above; the filter keeps them from being reported twice.
        foreach (var (key, original) in originalValue.Where(entry => !newValue.ContainsKey(entry.Key)))
            valueDifferenceAdder(differences, dictionaryPrefix, keyToString(key), original, default);

        string Describe(IReadOnlyDictionary<TKey, TValue?>? map) =>
            map is null
                ? valueToString(default)
                : $"{{{string.Join(", ", map.Select(entry => $"{keyToString(entry.Key)}={valueToString(entry.Value)}"))}}}";
    }

    public override string ToString() => $"[Difference: Path={Path}; OriginalValue={OriginalValue}, NewValue={NewValue}]";
}
