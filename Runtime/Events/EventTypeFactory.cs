using Engine.Json;
using Lattix.Saving.Serialization;

namespace Lattix.Events;

/// <summary>Reads stored records of a base type as the kind that they name.</summary>
public sealed class EventTypeFactory<T>
    where T : ReflectionSerializable
{
    private readonly string idFieldName;
    private Func<Type, object?, object?>? ownReader;

    /// <param name="idFieldName">The key under which a stored record names its kind.</param>
    public EventTypeFactory(string idFieldName)
    {
        this.idFieldName = idFieldName;
        RegisterDeserializer();
    }

    public Dictionary<string, Func<JsonMap, T>> AvailableConstructors { get; } = [];

    /// <summary>A reader that was registered for the type before is still asked first.</summary>
    public void RegisterDeserializer()
    {
        var previous = ReflectionSerialization.GetDeserializer(typeof(T));
        if (previous is not null && previous == ownReader)
            return;

        ReflectionSerialization.SetDeserializer((type, value) => previous?.Invoke(type, value) as T ?? Read(value));
        ownReader = ReflectionSerialization.GetDeserializer(typeof(T));
    }

    public void RegisterType(string type, Func<JsonMap, T> constructor)
    {
        RegisterDeserializer();
        AvailableConstructors[type] = constructor;
    }

    /// <summary>Null for a kind that is not registered.</summary>
    public T? CreateFromDictionary(string? type, JsonMap dict)
    {
        if (type is null)
            return null;
        if (AvailableConstructors.TryGetValue(type, out var constructor))
            return constructor(dict);

        Log.D($"No constructor found for type '{type}'");
        return null;
    }

    private T? Read(object? value) =>
        value is JsonMap stored && CreateFromDictionary(stored.GetValueOrDefault(idFieldName) as string, stored) is { } record
            ? StoredRecord.Fill(record, stored)
            : null;
}
