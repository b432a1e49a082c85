using System.Collections;
using System.Globalization;
using Engine.Json;

namespace Lattix.Util.Collections;

/// <summary>
/// Reads maps whose values may be of any kind, such as those from JSON. A missing, empty or unfitting entry is no error:
/// the reader gives the caller's default.
/// </summary>
public static class DictionaryExtensions
{
    private const int HashOfNull = 13;

    /// <summary>
    /// The value converted to the wanted type, where numbers, texts, booleans and enumerations turn into each other. A stored
    /// null is a valid text, map or list.
    /// </summary>
    public static TResult? Get<TResult>(this IDictionary<string, object?>? dict, string key, TResult? defaultValue = default) =>
        dict.Get<string, object?, TResult>(key, defaultValue);

    /// <inheritdoc cref="Get{TResult}(IDictionary{string, object}, string, TResult)"/>
    public static TResult? Get<TResult>(this IDictionary<string, string?>? dict, string key, TResult? defaultValue = default) =>
        dict.Get<string, string?, TResult>(key, defaultValue);

    /// <inheritdoc cref="Get{TResult}(IDictionary{string, object}, string, TResult)"/>
    public static TResult? Get<TKey, TValue, TResult>(this IDictionary<TKey, TValue>? dict, TKey key, TResult? defaultValue = default) =>
        dict is not null && dict.TryGetValue(key, out var value) && TryConvert(value, typeof(TResult), out var result)
            ? (TResult?)result
            : defaultValue;

    /// <summary>For a type that is known only at run time.</summary>
    public static TValue? Get<TKey, TValue>(this IDictionary<TKey, TValue>? dict, Type type, TKey key, TValue? defaultValue = default) =>
        dict is not null && dict.TryGetValue(key, out var value) && TryConvert(value, type, out var result) && result is TValue or null
            ? (TValue?)result
            : defaultValue;

    /// <summary>Like <see cref="Get{TResult}(IDictionary{string, object}, string, TResult)"/>, but never makes enumeration values.</summary>
    public static bool TryGetValue<TKey, TValue, TResult>(this IDictionary<TKey, TValue>? dict, TKey key, out TResult? value)
    {
        value = default;
        if (dict is null || !dict.TryGetValue(key, out var stored) || !TryChangeType(stored, typeof(TResult), out var result))
            return false;

        value = (TResult?)result;
        return true;
    }

    /// <param name="valueIfNone">For a missing or empty entry.</param>
    /// <param name="valueIfInvalid">For one that is no date.</param>
    public static DateTime GetDateTime(this IDictionary<string, object?>? dict, string key, DateTime valueIfNone, DateTime valueIfInvalid)
    {
        if (dict is null || !dict.TryGetValue(key, out var value) || value is null)
            return valueIfNone;
        if (value is DateTime date)
            return date;

        var text = ToText(value);
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out date))
            return date;

        Log.D($"{text} is not a valid date");
        return valueIfInvalid;
    }

    public static string? GetStringValue(this IDictionary<string, object?>? dict, string key, string? defaultValue = null) =>
        dict is not null && dict.TryGetValue(key, out var value) ? ToText(value) : defaultValue;

    /// <summary>The stored list itself, or a new one around whatever else is stored; null when there is no entry.</summary>
    /// <param name="separator">Splits a text into several elements.</param>
    public static List<object?>? GetList<TKey>(this IDictionary<TKey, object?> dict, TKey key, char separator = '\0')
    {
        ArgumentNullException.ThrowIfNull(dict);
        if (!dict.TryGetValue(key, out var value))
            return null;

        return value switch
        {
            List<object?> list => list,
            string { Length: > 0 } text when separator != '\0' => [.. text.Split(separator)],
            string or IDictionary<string, object?> => [value],
            IEnumerable sequence => [.. sequence],
            _ => [value],
        };
    }

    /// <summary>Follows a path through maps in maps. Where it breaks off, the result is a new map that belongs to nothing.</summary>
    public static IDictionary<string, object?> GetChildDictionary(this IDictionary<string, object?>? dict, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            dict = dict.Get<IDictionary<string, object?>>(key);
        return dict ?? new JsonMap();
    }

    /// <summary>Follows a path through maps in maps and makes what is missing, in place of whatever else is there.</summary>
    public static IDictionary<string, object?> CreateChildDictionary(
        this IDictionary<string, object?> dict,
        params ReadOnlySpan<string> keys
    )
    {
        ArgumentNullException.ThrowIfNull(dict);
        foreach (var key in keys)
        {
            var child = dict.Get<IDictionary<string, object?>>(key);
            if (child is null)
                dict[key] = child = new JsonMap();
            dict = child;
        }

        return dict;
    }

    /// <summary>A new map with the entries of all; later ones replace earlier ones whole.</summary>
    public static TDict MergeDictionary<TDict, TKey, TValue>(this TDict me, params IDictionary<TKey, TValue>[] others)
        where TDict : IDictionary<TKey, TValue>, new()
    {
        ArgumentNullException.ThrowIfNull(me);
        var merged = new TDict();
        foreach (var map in others.Prepend(me))
        {
            foreach (var (key, value) in map)
                merged[key] = value;
        }

        return merged;
    }

    /// <summary>Copies the maps and lists inside, too; everything else is shared.</summary>
    public static JsonMap Clone(this IDictionary<string, object?> me)
    {
        ArgumentNullException.ThrowIfNull(me);
        var copy = new JsonMap();
        foreach (var (key, value) in me)
            copy[key] = CloneValue(value);
        return copy;
    }

    /// <inheritdoc cref="Clone(IDictionary{string, object})"/>
    public static JsonMap Clone(this JsonMap me) => Clone((IDictionary<string, object?>)me);

    /// <summary>Does not depend on the order of the entries. Maps and lists inside count as the objects they are.</summary>
    public static long DeepHashCode<TKey, TValue>(this IDictionary<TKey, TValue> dict)
    {
        ArgumentNullException.ThrowIfNull(dict);
        var hash = 0;
        foreach (var (key, value) in dict)
            hash ^= key!.GetHashCode() ^ (value?.GetHashCode() ?? HashOfNull);
        return hash;
    }

    /// <summary>Whether both hold equal values under the same keys. Maps and lists inside must be the same objects, numbers of the same type.</summary>
    public static bool DictionaryEquals<TKey, TValue>(
        this IDictionary<TKey, TValue> dict,
        IDictionary<TKey, TValue>? otherDict,
        IEqualityComparer<TValue>? comparer = null
    )
    {
        ArgumentNullException.ThrowIfNull(dict);
        if (otherDict is null || dict.Count != otherDict.Count)
            return false;

        comparer ??= EqualityComparer<TValue>.Default;
        foreach (var (key, value) in dict)
        {
            if (!otherDict.TryGetValue(key, out var other) || !comparer.Equals(value, other))
                return false;
        }

        return true;
    }

    public static bool VerifyExistsNotNull<TKey, TValue>(this IDictionary<TKey, TValue>? dict, params TKey[] keys) =>
        dict is not null && Array.TrueForAll(keys, key => dict.TryGetValue(key, out var value) && value is not null);

    internal static object? CloneValue(object? value) =>
        value switch
        {
            IDictionary<string, object?> map => map.Clone(),
            IList list => list.Clone(),
            _ => value,
        };

    private static string? ToText(object? value) => value is null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);

    private static bool TryConvert(object? value, Type type, out object? result)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (!type.IsEnum || type.IsInstanceOfType(value))
            return TryChangeType(value, type, out result);

        if (value is string text)
            return Enum.TryParse(type, text, ignoreCase: false, out result);

        var isWhole = value is Enum or char or bool or sbyte or byte or short or ushort or int or uint or long or ulong;
        result = isWhole ? Enum.ToObject(type, value!) : null;
        return isWhole;
    }

    private static bool TryChangeType(object? value, Type type, out object? result)
    {
        result = value;
        if (type.IsInstanceOfType(value))
            return true;

        try
        {
            result = Convert.ChangeType(value, Nullable.GetUnderlyingType(type) ?? type, CultureInfo.InvariantCulture);
            return true;
        }
        catch (Exception failure) when (failure is InvalidCastException or FormatException or OverflowException)
        {
            return false;
        }
    }
}
