using System.Collections;
using System.Globalization;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// Writes objects as JSON by their members. Save records and most messages travel in this form. Dates are written in UTC, durations as
/// ticks and enumeration values as numbers.
/// </summary>
public sealed class ReflectionSerializer : ISerializer
{
    internal const string KeyKey = "Key";
    internal const string ValueKey = "Value";

    private const int RoundTripDateLength = 27;

    private readonly JsonWriter writer;
    private readonly TypeRegistry<Func<object, object?>> customSerializers = ReflectionSerialization.Serializers;

    private ReflectionSerializer(JsonWriter writer, bool allDataOptional, ReflectionInclusionStrategy? strategy) =>
        (this.writer, AllDataOptional, Strategy) = (writer, allDataOptional, strategy ?? ReflectionInclusionStrategy.Instance);

    public bool AllDataOptional { get; }

    public ReflectionInclusionStrategy Strategy { get; }

    /// <exception cref="InvalidOperationException">A required member has no value, or the object does not turn into a map.</exception>
    public static string SerializeToJSON(object? root, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null)
    {
        using var writer = new JsonWriter();
        new ReflectionSerializer(writer, allDataOptional, strategy).Write(root);
        return writer.Written is ['{', ..]
            ? writer.ToString()
            : throw new InvalidOperationException($"Can't serialize {root}; not an object.");
    }

    /// <summary>Turns a record into a map of plain values.</summary>
    /// <inheritdoc cref="SerializeToJSON"/>
    public static JsonMap SerializeToDictionary(object? root, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null) =>
        (JsonMap)JsonText.Parse(SerializeToJSON(root, allDataOptional, strategy))!;

    /// <summary>The plain form of any value, not only of one that turns into a map.</summary>
    /// <exception cref="InvalidOperationException">A required member has no value.</exception>
    public static object? ConvertObject(object? value, bool allDataOptional = false, ReflectionInclusionStrategy? strategy = null)
    {
        using var writer = new JsonWriter();
        new ReflectionSerializer(writer, allDataOptional, strategy).Write(value);
        return JsonText.Parse(writer.Written);
    }

    public void AddObject(string key, object? value)
    {
        writer.WriteKey(key);
        Write(value);
    }

    public void AddRaw(string key, object? value)
    {
        writer.WriteKey(key);
        writer.WriteValue(value);
    }

    private static string ToText(DateTime date)
    {
        var utc = date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : date;

        // The round-trip format is several times faster than a custom one; only its trailing zeros have to go.
        Span<char> text = stackalloc char[RoundTripDateLength];
        DateTime.SpecifyKind(utc, DateTimeKind.Unspecified).TryFormat(text, out _, "O", CultureInfo.InvariantCulture);
        return $"{text.TrimEnd('0').TrimEnd('.')}Z";
    }

    private void Write(object? value)
    {
        // The most common ones come first.
        if (value is int number)
            writer.WriteValue((long)number);
        else if (value is string text)
            writer.WriteValue(text);
        else if (value is bool flag)
            writer.WriteValue(flag);
        else if (value is null || value.GetType().IsPrimitive)
            writer.WriteValue(value);
        else if (customSerializers.Find(value.GetType()) is { } custom)
            writer.WriteValue(custom(value));
        else
            WriteOwnForm(value);
    }

    private void WriteOwnForm(object value)
    {
        switch (value)
        {
            case ReflectionSerializable record:
                writer.BeginMap();
                record.Serialize(this);
                writer.EndMap();
                break;
            case Enum:
                writer.WriteValue(Convert.ToInt32(value, CultureInfo.InvariantCulture));
                break;
            case DateTime date:
                writer.WriteValue(ToText(date));
                break;
            case DateTimeOffset date:
                writer.WriteValue(ToText(date.UtcDateTime));
                break;
            case IDictionary map:
                WriteDictionary(map);
                break;
            case IEnumerable list:
                writer.BeginList();
                foreach (var entry in list)
                    Write(entry);
                writer.EndList();
                break;
            case Guid or Uri:
                writer.WriteValue(value.ToString());
                break;
            case TimeSpan duration:
                writer.WriteValue(duration.Ticks);
                break;
            default:
                writer.BeginMap();
                ReflectionSerialization.Serialize(value, this);
                writer.EndMap();
                break;
        }
    }

    /// <summary>JSON has only texts as keys, so a map with other ones becomes a list of pairs.</summary>
    private void WriteDictionary(IDictionary map)
    {
        if (TypeInfo.Of(map).DictionaryTypes is [var keyType, _] && keyType != typeof(string))
        {
            writer.BeginList();
            foreach (DictionaryEntry entry in map)
            {
                writer.BeginMap();
                AddObject(KeyKey, entry.Key);
                AddObject(ValueKey, entry.Value);
                writer.EndMap();
            }

            writer.EndList();
            return;
        }

        writer.BeginMap();
        foreach (DictionaryEntry entry in map)
            AddObject(entry.Key.ToString()!, entry.Value);
        writer.EndMap();
    }
}
