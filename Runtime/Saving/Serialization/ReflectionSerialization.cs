using Engine.Assets;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// Knows the types whose values are not stored field by field, such as items of the catalogue, which travel as their IDs.
/// </summary>
public static class ReflectionSerialization
{
    private static TypeRegistry<Func<object, object?>> serializers = new();
    private static TypeRegistry<Func<Type, object?, object?>> deserializers = new();

    static ReflectionSerialization() => Reset();

    /// <param name="serializer">Turns a value into a plain one.</param>
    /// <param name="includeSubclasses">Also for every type that can stand in its place.</param>
    public static void SetSerializer<T>(Func<T, object?> serializer, bool includeSubclasses = false) =>
        serializers.Set(typeof(T), value => serializer((T)value), includeSubclasses);

    /// <param name="deserializer">Makes a value of the given type from a plain one; null when there is none.</param>
    /// <param name="includeSubclasses">Also for every type that can stand in its place.</param>
    public static void SetDeserializer<T>(Func<Type, object?, T?> deserializer, bool includeSubclasses = false) where T : class =>
        deserializers.Set(typeof(T), deserializer, includeSubclasses);

    /// <summary>Null for a type that is stored field by field.</summary>
    public static Func<object, object?>? GetSerializer(Type type) => serializers.Find(type);

    /// <inheritdoc cref="GetSerializer"/>
    public static Func<Type, object?, object?>? GetDeserializer(Type type) => deserializers.Find(type);

    /// <summary>Forgets all but the framework's own types.</summary>
    internal static void Reset()
    {
        (serializers, deserializers) = (new(), new());
        SetDeserializer((_, value) => value is JsonMap map ? JsonRecord.Read<SerializableExpression>(map.ToString()) : ToText(value) is { } text ? new SerializableExpression(text) : null);
        SetDeserializer((_, value) => ToText(value) is { } text ? new JSONField(text) : null);
        SetDeserializer<AssetReference>(ReadReference, includeSubclasses: true);
    }

    private static AssetReference? ReadReference(Type type, object? value) => value switch
    {
        JsonMap map => (AssetReference)JsonRecord.Read(type, map.ToString()),
        string text when !string.IsNullOrWhiteSpace(text) => (AssetReference)Activator.CreateInstance(type, text)!,
        _ => null,
    };

    /// <summary>Anything but a text as it stands in JSON.</summary>
    private static string? ToText(object? value) => value as string ?? (value is null ? null : JsonText.Write(value));
}
