using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Engine.Json;

namespace Lattix.Util.Json;

/// <summary>Turns plain values into the few kinds that JSON has, and into JSON text.</summary>
public static class JsonExtensions
{
    [OverloadResolutionPriority(1)]
    public static string ToJson(this IDictionary dictionary, bool prettyPrint = false) => Write(dictionary, prettyPrint);

    public static string ToJson(this IDictionary<string, object?> dictionary, bool prettyPrint = false) => Write(dictionary, prettyPrint);

    /// <summary>Whether both are null or mean the same JSON, whatever the order of their keys and the types of their lists and numbers.</summary>
    public static bool HasSameContent(this JsonMap? map, JsonMap? other) =>
        map == other
        || (map is not null && other is not null && JsonNode.DeepEquals(JsonNode.Parse(map.ToJson()), JsonNode.Parse(other.ToJson())));

    /// <summary>A new map with the converted entries in their order.</summary>
    /// <exception cref="InvalidCastException">A key is no text.</exception>
    public static JsonMap ToJsonObject(this IDictionary dictionary)
    {
        // The depth limit stops a map that contains itself from overflowing the stack.
        RuntimeHelpers.EnsureSufficientExecutionStack();
        var map = new JsonMap();
        foreach (DictionaryEntry entry in dictionary)
            map[(string)entry.Key] = ObjectToJSON(entry.Value);
        return map;
    }

    public static List<object?> ListToJSON(IEnumerable enumerable)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        var list = new List<object?>();
        foreach (var element in enumerable)
            list.Add(ObjectToJSON(element));
        return list;
    }

    /// <summary>Null, a boolean, a text, a number as <see cref="long"/>, <see cref="ulong"/> or <see cref="double"/>, a map or a list.</summary>
    public static object? ObjectToJSON(object? value) =>
        value switch
        {
            null or bool or string or long or ulong or double => value,
            IDictionary map => map.ToJsonObject(),
            IList list => ListToJSON(list),
            sbyte or byte or short or ushort or int or uint => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            nint number => (long)number,
            nuint number => (ulong)number,
            float or decimal => Convert.ToDouble(value, CultureInfo.InvariantCulture),
            _ => value.ToString(),
        };

    /// <summary>Takes out empty texts, maps and lists, zeros, false and null.</summary>
    public static void RemoveEntriesWithDefaultValues(this JsonMap map)
    {
        foreach (var (key, value) in map.ToArray())
        {
            Prune(value);
            if (value is null or "" or false or 0L or 0UL or 0.0 or ICollection { Count: 0 })
                map.Remove(key);
        }
    }

    /// <summary>Cleans the maps and lists in a list; its elements keep their places.</summary>
    public static void RemoveEntriesWithDefaultValues(this List<object?> list) => list.ForEach(Prune);

    private static void Prune(object? value)
    {
        if (value is JsonMap map)
            map.RemoveEntriesWithDefaultValues();
        else if (value is List<object?> list)
            list.RemoveEntriesWithDefaultValues();
    }

    private static string Write(object dictionary, bool prettyPrint) => JsonText.Write(dictionary, prettyPrint ? "\t" : null);
}
