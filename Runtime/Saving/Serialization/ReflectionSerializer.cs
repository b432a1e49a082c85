using System.Collections;
using System.Globalization;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// Turns objects into plain values by their members: maps, lists, texts, numbers and booleans. Save records and most messages travel in
/// this form. Dates are written in UTC, durations as ticks and enumeration values as numbers.
/// </summary>
public sealed class ReflectionSerializer(ReflectionInclusionStrategy? strategy = null) : ISerializer
{
    private const string KeyKey = "Key";
    private const string ValueKey = "Value";

    public JsonMap Values { get; } = [];

    public bool AllDataOptional { get; init; }

    public ReflectionInclusionStrategy Strategy { get; } = strategy ?? ReflectionInclusionStrategy.Instance;

    /// <exception cref="InvalidOperationException">A required member has no value, or the object does not turn into a map.</exception>
    public static JsonMap SerializeToDictionary(object? root, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null) =>
        ConvertObject(root, allDataOptional, strategy) as JsonMap ?? throw new InvalidOperationException($"Can't serialize {root}; not an object.");

    /// <inheritdoc cref="SerializeToDictionary"/>
    public static string SerializeToJSON(object? root, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null) =>
        SerializeToDictionary(root, allDataOptional, strategy).ToJson();

    public static object? ConvertObject(object? value, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null) =>
        new ReflectionSerializer(strategy) { AllDataOptional = allDataOptional }.Convert(value);

    public void AddObject(string key, object? value) => Values.Add(key, Convert(value));

    public void AddRaw(string key, object? value) => Values.Add(key, value);

    private static string ToText(DateTime date)
    {
        var utc = date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : date;
        return utc.ToString(ReflectionSerialization.Iso8601Format[0], CultureInfo.InvariantCulture);
    }

    private object? Convert(object? value)
    {
        if (value is null)
            return null;
        if (ReflectionSerialization.GetSerializer(value.GetType()) is { } custom)
        {
            var converted = custom(value);
            return (converted as ReflectionSerializer)?.Values ?? converted;
        }

        switch (value)
        {
            case ReflectionSerializable record:
                var members = CreateNested();
                record.Serialize(members);
                return members.Values;
            case string or byte[]:
                return value;
            case Enum:
                return System.Convert.ToInt32(value, CultureInfo.InvariantCulture);
            case DateTime date:
                return ToText(date);
            case DateTimeOffset date:
                return ToText(date.UtcDateTime);
            case IDictionary map:
                return ConvertDictionary(map);
            case IEnumerable list:
                return ConvertList(list);
            case Guid or Uri:
                return value.ToString();
            case TimeSpan duration:
                return duration.Ticks;
            default:
                return value.GetType().IsPrimitive ? value : ConvertMembers(value);
        }
    }

    private ReflectionSerializer CreateNested() => new(Strategy) { AllDataOptional = AllDataOptional };

    private JsonMap ConvertMembers(object value)
    {
        var members = CreateNested();
        ReflectionSerialization.Serialize(value, members);
        return members.Values;
    }

    private List<object?> ConvertList(IEnumerable list)
    {
        var converted = new List<object?>((list as ICollection)?.Count ?? 0);
        foreach (var entry in list)
            converted.Add(Convert(entry));
        return converted;
    }

    /// <summary>JSON has only texts as keys, so a map with other ones becomes a list of pairs.</summary>
    private object ConvertDictionary(IDictionary map)
    {
        if (map.GetType().GetGenericArguments() is [var keyType, _, ..] && keyType != typeof(string))
        {
            var pairs = new List<object?>(map.Count);
            foreach (DictionaryEntry entry in map)
                pairs.Add(new JsonMap { [KeyKey] = Convert(entry.Key), [ValueKey] = Convert(entry.Value) });
            return pairs;
        }

        var converted = new JsonMap();
        foreach (DictionaryEntry entry in map)
            converted[entry.Key.ToString()!] = Convert(entry.Value);
        return converted;
    }
}
