/*
 * Turns the plain values parsed from JSON back into typed objects, by recursion. The static entry
 * points meet in the DeserializeFromDict that takes a Type, which hands the whole map to
 * DeserializeObject. That method picks a conversion by the target type and the form of the value,
 * and ReadMap and ReadList call it again for what they contain. For an object with members,
 * ReadMap wraps the inner map in a new instance, and the member loop in ReflectionSerialization
 * calls back into Deserialize by key. A null result means that there is no usable value; that loop
 * then decides whether this is an error.
 */
using System.Collections;
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>Makes objects from the plain values of one map, as <see cref="ReflectionSerializer"/> writes them, and from maps within it.</summary>
public sealed class ReflectionDeserializer(
    IReadOnlyDictionary<string, object?> values,
    bool allowInconsistentData = false,
    ReflectionInclusionStrategy? strategy = null
) : IDeserializer
{
    /// <summary>
    /// Fetched from the World state once for this instance, not again for each value.
    /// </summary>
    private readonly TypeRegistry<Func<Type, object?, object?>> customDeserializers = ReflectionSerialization.Deserializers;

    public bool AllowsInconsistentData => allowInconsistentData;

    public ReflectionInclusionStrategy Strategy { get; } = strategy ?? ReflectionInclusionStrategy.Instance;

    public IEnumerable<string> Keys => values.Keys;

    /// <param name="allowInconsistentData">Missing values leave what the objects were made with, instead of failing.</param>
    /// <exception cref="FormatException">The text is no JSON object, or a text in it does not fit.</exception>
    /// <exception cref="InvalidDataException">A required value is missing, or a value does not fit its member.</exception>
    public static T? DeserializeFromJSON<T>(
        string json,
        bool allowInconsistentData = false,
        ReflectionInclusionStrategy? strategy = null
    ) =>
        DeserializeFromDict<T>(
            JsonText.Parse(json) as JsonMap ?? throw new FormatException("The JSON text is not an object."),
            allowInconsistentData,
            strategy
        );

    /// <inheritdoc cref="DeserializeFromJSON"/>
    public static T? DeserializeFromDict<T>(
        JsonMap? dict,
        bool allowInconsistentData = false,
        ReflectionInclusionStrategy? strategy = null
    ) => (T?)DeserializeFromDict(typeof(T), dict, allowInconsistentData, strategy);

    /// <inheritdoc cref="DeserializeFromJSON"/>
    public static object? DeserializeFromDict(
        Type type,
        JsonMap? dict,
        bool allowInconsistentData = false,
        ReflectionInclusionStrategy? strategy = null
    )
    {
        try
        {
            // The empty map only backs lookups by key. DeserializeObject gets dict itself, so a
            // null dict gives null and not an object with initial values, unless a custom
            // deserializer makes something of null.
            return new ReflectionDeserializer(dict ?? [], allowInconsistentData, strategy).DeserializeObject(dict, type);
        }
        catch (Exception failure) when (failure is not (FormatException or InvalidDataException))
        {
            // Conversions and reflection report a value of the wrong kind in many different ways.
            throw new InvalidDataException($"The stored data does not fit {type.Name}: {failure.Message}", failure);
        }
    }

    /// <summary>
    /// An absent key and a stored null give the same result, since both are converted from null.
    /// </summary>
    public object? Deserialize(string key, Type type)
    {
        ArgumentNullException.ThrowIfNull(key);
        ArgumentNullException.ThrowIfNull(type);
        return DeserializeObject(values.GetValueOrDefault(key), type);
    }

    /// <summary>
    /// The unconverted value lets the member loop tell an ID whose item is gone from an absent key,
    /// and lets a record keep entries that it does not know.
    /// </summary>
    public object? GetRaw(string key) => values.GetValueOrDefault(key);

    /// <summary>
    /// The order of the checks matters: custom deserializers come first and see even null, and a
    /// string target is served before maps and lists are taken apart.
    /// </summary>
    public object? DeserializeObject(object? value, Type type)
    {
        var info = TypeInfo.Of(type);
        // An ID that now names another kind of item counts as an item that is gone.
        if (customDeserializers.Find(type) is { } custom)
            return custom(type, value) is var made && type.IsInstanceOfType(made) ? made : null;
        // A Guid without a usable text becomes the empty one instead of null, so a required Guid
        // member that is absent does not fail the load.
        if (type == typeof(Guid) && value is not string { Length: > 0 })
            return Guid.Empty;

        switch (value)
        {
            case null:
                return null;
            // A number 5 becomes "5", while a map or list is kept as its JSON text.
            case var any when type == typeof(string):
                return any is IConvertible plain ? plain.ToString(CultureInfo.InvariantCulture) : JsonText.Write(any);
            case JsonMap map:
                return ReadMap(map, type, info);
            case List<object?> list:
                return ReadList(list, type, info);
            case var fitting when type.IsInstanceOfType(fitting):
                return fitting;
            case string text:
                return text.Length > 0 ? ReadText(text, Nullable.GetUnderlyingType(type) ?? type)
                    : type == typeof(Guid?) ? null
                    : text;
            case bool:
                return value;
            default:
                return value.GetType().IsPrimitive ? ReadNumber(value, Nullable.GetUnderlyingType(type) ?? type) : null;
        }
    }

    private static object? ReadText(string text, Type type)
    {
        // The Z in the first two formats is a mere literal, so AssumeUniversal has to supply the
        // zone. With the third, an offset is converted: 12:00:00+02:00 becomes 10:00 UTC.
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (type == typeof(DateTime))
            return DateTime.ParseExact(text, ReflectionSerialization.Iso8601Format, CultureInfo.InvariantCulture, utc);
        if (type == typeof(DateTimeOffset))
            return DateTimeOffset.ParseExact(text, ReflectionSerialization.Iso8601Format, CultureInfo.InvariantCulture, utc);
        if (type == typeof(Guid))
            return Guid.Parse(text);
        if (type.IsEnum)
            return Enum.Parse(type, text);

        return TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
    }

    /// <summary>
    /// Reverses the number forms of the serializer: 10,000,000 ticks become a TimeSpan of one
    /// second. Conversions check the range, so 300 for a byte throws an OverflowException.
    /// </summary>
    private static object ReadNumber(object number, Type type)
    {
        if (type == typeof(TimeSpan))
            return new TimeSpan(Convert.ToInt64(number, CultureInfo.InvariantCulture));
        if (type.IsEnum)
            return Enum.ToObject(type, Convert.ToInt32(number, CultureInfo.InvariantCulture));

        return type.IsPrimitive ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture) : number;
    }

    private static object Create(Type type)
    {
        try
        {
            // A private parameterless constructor is enough.
            return Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (MissingMethodException)
        {
            // Thrown anew so that the message names the type.
            throw new MissingMethodException(type.FullName, ConstructorInfo.ConstructorName);
        }
    }

    private object? ReadMap(JsonMap map, Type type, TypeInfo info)
    {
        if (type.IsAssignableFrom(typeof(JsonMap)))
            return map;
        // Keys go in as texts. The serializer writes a dictionary with another key type as a list
        // of pairs, which ends up in ReadPairs.
        if (info.DictionaryTypes is [_, var valueType])
        {
            var dictionary = (IDictionary)Create(info.CreatedType);
            foreach (var (key, value) in map)
                dictionary.Add(key, DeserializeObject(value, valueType));
            return dictionary;
        }

        var made = Create(type);
        var members = new ReflectionDeserializer(map, allowInconsistentData, Strategy);
        // A record reads itself, which also keeps its unknown entries; for other objects only the
        // members are filled.
        if (made is ReflectionSerializable record)
            record.Deserialize(members);
        else
            ReflectionSerialization.Deserialize(made, members);
        return made;
    }

    private object? ReadList(List<object?> list, Type type, TypeInfo info)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(info.ElementType!, list.Count);
            // An entry that yields null keeps its place, so indexes match those of the stored
            // list.
            for (var i = 0; i < array.Length; i++)
                array.SetValue(DeserializeObject(list[i], info.ElementType!), i);
            return array;
        }

        // For a Dictionary<int, string>, the list [{"Key": 5, "Value": "a"}] gives one entry, 5
        // with "a".
        if (info.DictionaryTypes is [var keyType, var valueType])
            return ReadPairs(list, (IDictionary)Create(info.CreatedType), keyType, valueType);

        return info.ElementType is { } element ? ReadCollection(list, Create(info.CreatedType), element) : list;
    }

    /// <summary>An entry whose key no longer exists, such as an item that has left the catalogue, is dropped.</summary>
    private IDictionary ReadPairs(List<object?> list, IDictionary dictionary, Type keyType, Type valueType)
    {
        foreach (var pair in list.OfType<JsonMap>())
        {
            // The value is converted only once its key has proved usable.
            if (DeserializeObject(pair.GetValueOrDefault(ReflectionSerializer.KeyKey), keyType) is { } key)
                dictionary.Add(key, DeserializeObject(pair.GetValueOrDefault(ReflectionSerializer.ValueKey), valueType));
        }

        return dictionary;
    }

    /// <summary>
    /// Tries IList first, then a public Add method as HashSet has, then a constructor that takes a
    /// sequence. Null entries are passed on, unlike pairs with a null key in ReadPairs.
    /// </summary>
    private object ReadCollection(List<object?> list, object collection, Type element)
    {
        if (collection is IList entries)
        {
            foreach (var value in list)
                entries.Add(DeserializeObject(value, element));
        }
        else if (collection.GetType().GetMethod("Add", [element]) is { } add)
        {
            foreach (var value in list)
                add.Invoke(collection, [DeserializeObject(value, element)]);
        }
        else if (ReflectionUtils.GetConstructor(collection.GetType(), typeof(IEnumerable<>).MakeGenericType(element)) is { } create)
        {
            // Reading the list as an array gives a sequence of the right element type; the new
            // collection replaces the empty one, which only served to find the constructor.
            return create([DeserializeObject(list, element.MakeArrayType())]);
        }

        return collection;
    }
}
