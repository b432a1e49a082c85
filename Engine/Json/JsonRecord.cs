using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Engine.Json;

/// <summary>
/// Objects as JSON by their <see cref="SerializedField"/>s: every field is written, in the order of declaration, under its
/// exact name. Numbers, texts, booleans, enumerations (as numbers), lists, arrays and plain records take part; references to
/// engine objects, maps and abstract types do not. Vectors have the keys x, y, z, w and colours r, g, b, a.
/// </summary>
public static class JsonRecord
{
    public static string Write(object record, string? indent = null)
    {
        using var writer = new JsonWriter(indent);
        WriteValue(writer, record.GetType(), record);
        return writer.ToString();
    }

    /// <summary>Reads a record. Unknown names are ignored; missing ones keep their defaults.</summary>
    /// <exception cref="FormatException">The text is not a JSON object.</exception>
    public static T Read<T>(ReadOnlySpan<char> text) => (T)Read(typeof(T), text);

    public static object Read(Type type, ReadOnlySpan<char> text)
    {
        var map = JsonText.Parse(text) as JsonMap ?? throw new FormatException($"The JSON text for {type.Name} is not an object.");
        return Fill(Create(type), map);
    }

    /// <summary>
    /// Sets the named fields of an existing object. A value that does not fit leaves its field unchanged. Lists are replaced whole;
    /// nested records are changed in place.
    /// </summary>
    /// <returns>The names of the fields whose values did not fit.</returns>
    public static IReadOnlyList<string> Overwrite(object target, IReadOnlyDictionary<string, object?> values)
    {
        var refused = new List<string>();
        Fill(target, values, refused);
        return refused;
    }

    private static void WriteValue(JsonWriter writer, Type type, object? value)
    {
        switch (value)
        {
            case null when type == typeof(string):
                writer.WriteValue("");
                break;
            case null when SerializedField.ElementOf(type) is not null:
                writer.BeginList();
                writer.EndList();
                break;
            case float number:
                writer.WriteValue(number);
                break;
            case Enum:
                writer.WriteValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));
                break;
            case null or IConvertible:
                writer.WriteValue(value);
                break;
            case IList list:
                writer.BeginList();
                foreach (var item in list)
                    WriteValue(writer, SerializedField.ElementOf(type)!, item);
                writer.EndList();
                break;
            default:
                WriteFields(writer, Nullable.GetUnderlyingType(type) ?? type, value);
                break;
        }
    }

    private static void WriteFields(JsonWriter writer, Type type, object record)
    {
        (record as IRecordCallbacks)?.BeforeWriting();
        writer.BeginMap();
        foreach (var field in SerializedField.Of(type))
        {
            if (!TakesPart(field.Type))
                continue;

            writer.WriteKey(KeyOf(type, field));
            WriteValue(writer, field.Type, field.GetValue(record));
        }

        writer.EndMap();
    }

    private static object Fill(object target, IReadOnlyDictionary<string, object?> values, List<string>? refused = null)
    {
        var type = target.GetType();
        foreach (var field in SerializedField.Of(type))
        {
            if (!values.TryGetValue(KeyOf(type, field), out var value))
                continue;

            if (TakesPart(field.Type) && TryConvert(field.Type, value, field.GetValue(target), out var converted))
                field.SetValue(target, converted);
            else
                refused?.Add(field.Name);
        }

        (target as IRecordCallbacks)?.AfterReading();
        return target;
    }

    /// <param name="present">What the place holds now: a record is changed and not replaced.</param>
    private static bool TryConvert(Type type, object? value, object? present, out object? converted)
    {
        converted = null;
        if (value is null)
            return !type.IsValueType || Nullable.GetUnderlyingType(type) is not null;

        type = Nullable.GetUnderlyingType(type) ?? type;
        if (SerializedField.ElementOf(type) is { } element)
            return value is List<object?> list && (converted = ToList(type, element, list)) is not null;
        if (type.IsEnum)
            return value is long number && (converted = Enum.ToObject(type, number)) is not null;
        if (typeof(IConvertible).IsAssignableFrom(type))
            return TryConvertPlain(type, value, out converted);

        return value is JsonMap map && (converted = Fill(present ?? Create(type), map)) is not null;
    }

    private static bool TryConvertPlain(Type type, object value, out object? converted)
    {
        try
        {
            converted = value is IConvertible ? Convert.ChangeType(value, type, CultureInfo.InvariantCulture) : null;
            return converted is not null;
        }
        catch (Exception mismatch) when (mismatch is FormatException or InvalidCastException or OverflowException)
        {
            converted = null;
            return false;
        }
    }

    /// <summary>Null when one of the values does not fit.</summary>
    private static IList? ToList(Type type, Type element, List<object?> values)
    {
        var array = Array.CreateInstance(element, values.Count);
        for (var i = 0; i < array.Length; i++)
        {
            if (!TryConvert(element, values[i], null, out var item))
                return null;

            array.SetValue(item, i);
        }

        return type.IsArray ? array : (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element), array)!;
    }

    private static bool TakesPart(Type type)
    {
        if (SerializedField.ElementOf(type) is { } element)
            return TakesPart(element);

        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || IsRecord(type);
    }

    private static bool IsRecord(Type type) =>
        type is { IsAbstract: false, IsPointer: false }
        && (IsEngineValue(type) || type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) != true)
        && !typeof(Delegate).IsAssignableFrom(type)
        && !typeof(IEnumerable).IsAssignableFrom(type)
        && !typeof(INamedObject).IsAssignableFrom(type)
        && SerializedField.Of(type).Count > 0;

    private static bool IsEngineValue(Type type) =>
        type.IsValueType && (type.Namespace == typeof(Vector3).Namespace || type.Assembly == typeof(JsonRecord).Assembly);

    private static string KeyOf(Type type, SerializedField field) =>
        IsEngineValue(type) ? JsonNamingPolicy.CamelCase.ConvertName(field.Name) : field.Name;

    private static object Create(Type type) =>
        type.IsValueType
        || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is not null
            ? Activator.CreateInstance(type, nonPublic: true)!
            : RuntimeHelpers.GetUninitializedObject(type);
}
