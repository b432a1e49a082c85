using System.Collections;
using Engine.Assets;
using Engine.Json;
using Lattix.Saving.DataStorage;
using Lattix.Util.Json;
using Lattix.Util.VKS;

namespace Lattix.Saving.Serialization;

/// <summary>
/// Stores objects member by member, and knows the types whose values are stored in another way, such as items of the catalogue, which
/// travel as their IDs.
/// </summary>
public static class ReflectionSerialization
{
    /// <summary>Dates are written in the first and read in any.</summary>
    internal static readonly string[] Iso8601Format =
    [
        @"yyyy-MM-dd\THH:mm:ss.FFFFFFF\Z",
        @"yyyy-MM-dd\THH:mm:ss\Z",
        @"yyyy-MM-dd\THH:mm:ssK",
    ];

    internal static TypeRegistry<Func<object, object?>> Serializers => World.State<Registries>().Serializers;

    internal static TypeRegistry<Func<Type, object?, object?>> Deserializers => World.State<Registries>().Deserializers;

    /// <param name="serializer">Turns a value into a plain one.</param>
    /// <param name="includeSubclasses">Also for every type that can stand in its place.</param>
    public static void SetSerializer<T>(Func<T, object?> serializer, bool includeSubclasses = false) =>
        World.State<Registries>().SetSerializer(serializer, includeSubclasses);

    /// <param name="deserializer">Makes a value of the given type from a plain one; null when there is none.</param>
    /// <param name="includeSubclasses">Also for every type that can stand in its place.</param>
    public static void SetDeserializer<T>(Func<Type, object?, T?> deserializer, bool includeSubclasses = false)
        where T : class => World.State<Registries>().SetDeserializer(deserializer, includeSubclasses);

    /// <summary>Null for a type that is stored field by field.</summary>
    public static Func<object, object?>? GetSerializer(Type type) => Serializers.Find(type);

    /// <inheritdoc cref="GetSerializer"/>
    public static Func<Type, object?, object?>? GetDeserializer(Type type) => Deserializers.Find(type);

    /// <summary>Hands the members of an object to a serialiser. Missing values are left out.</summary>
    /// <exception cref="InvalidOperationException">A required member has no value.</exception>
    public static void Serialize(object input, ISerializer serializer)
    {
        ArgumentNullException.ThrowIfNull(input);
        ArgumentNullException.ThrowIfNull(serializer);
        var members = serializer.Strategy.GetMembers(input.GetType());
        var unknownEntries = (input as ReflectionSerializable)?.UnknownEntries;
        for (var i = 0; i < members.Count; i++)
        {
            var member = members.GetAt(i).Value;
            var value = member.GetValue(input);
            if (unknownEntries?.GetValueOrDefault(member.Key) is { } unknown)
                serializer.AddRaw(
                    member.Key,
                    unknown.PutBack(ReflectionSerializer.ConvertObject(value, serializer.AllDataOptional), member.AllowsNullEntries)
                );
            else if (value is not null)
                serializer.AddObject(member.Key, value);
            else if (member.Optional == MissingValueBehavior.Error && !serializer.AllDataOptional)
                throw new InvalidOperationException($"Required member {member.Key} of type {input.GetType().FullName} has no value.");
        }
    }

    /// <summary>Fills an object that keeps the values it was made with where others are missing.</summary>
    /// <exception cref="InvalidDataException">A required value is missing.</exception>
    public static void Deserialize(object instance, IDeserializer deserializer)
    {
        foreach (var member in deserializer.Strategy.GetMembers(instance.GetType()).Values)
        {
            if (deserializer.Deserialize(member.Key, member.Type) is { } value)
            {
                member.SetValue(instance, value);

                // Nothing else can hold items of the catalogue.
                if (
                    value is ReflectionSerializable or ICollection
                    && instance is ReflectionSerializable record
                    && UnknownEntries.Find(deserializer.GetRaw(member.Key), value) is { } unknown
                )
                    record.KeepUnknownEntries(member.Key, unknown);
            }
            else if (NamesMissingItem(deserializer, member))
                continue;
            else if (member.Optional == MissingValueBehavior.Error && !deserializer.AllowsInconsistentData)
                throw new InvalidDataException($"No serialized value for {member.Key} in {instance.GetType().Name}");
            else if (member.Optional == MissingValueBehavior.EnsureNotNull && member.GetValue(instance) is null)
                SetDefault(instance, member, deserializer.AllowsInconsistentData);
        }
    }

    /// <summary>An item that has left the catalogue does not fail the load; the record's validation deals with the gap.</summary>
    private static bool NamesMissingItem(IDeserializer deserializer, SerializedMember member) =>
        member.Optional == MissingValueBehavior.Error
        && GetDeserializer(member.Type) is not null
        && deserializer.Keys.Contains(member.Key)
        && deserializer.GetRaw(member.Key) is string;

    private static void SetDefault(object instance, SerializedMember member, bool mayFail)
    {
        try
        {
            member.SetValue(instance, member.CreateDefaultValue());
        }
        catch (Exception failure)
        {
            if (!mayFail)
                throw new InvalidDataException(
                    $"No serialized value for {member.Key} in {instance.GetType().Name} and no default instance could be created.",
                    failure
                );
        }
    }

    private static AssetReference? ReadReference(Type type, object? value) =>
        value switch
        {
            JsonMap map => (AssetReference)JsonRecord.Read(type, map.ToString()),
            string text when !string.IsNullOrWhiteSpace(text) => (AssetReference)Activator.CreateInstance(type, text)!,
            _ => null,
        };

    /// <summary>Anything but a text as it stands in JSON.</summary>
    private static string? ToText(object? value) => value as string ?? (value is null ? null : JsonText.Write(value));

    private sealed class Registries
    {
        /// <summary>The framework's own types.</summary>
        public Registries()
        {
            SetDeserializer(
                (_, value) =>
                    value is JsonMap map ? JsonRecord.Read<SerializableExpression>(map.ToString())
                    : ToText(value) is { } text ? new SerializableExpression(text)
                    : null
            );
            SetSerializer<JSONField>(static field => JsonText.TryParseMap(field.JSON) ?? (object)field.JSON);
            SetDeserializer((_, value) => ToText(value) is { } text ? new JSONField(text) : null);
            SetDeserializer<AssetReference>(ReadReference, includeSubclasses: true);
            SetSerializer<RewardData>(static reward => reward.ToDictionary(), includeSubclasses: true);
            SetDeserializer((_, value) => StoredReward.Read(value));
            SetDeserializer(
                (_, value) =>
                    StoredReward.Read(value, allowSpending: true) is { } reward ? new TransactionData.TransactionRewardData(reward) : null
            );
        }

        public TypeRegistry<Func<object, object?>> Serializers { get; } = new();

        public TypeRegistry<Func<Type, object?, object?>> Deserializers { get; } = new();

        public void SetSerializer<T>(Func<T, object?> serializer, bool includeSubclasses = false) =>
            Serializers.Set(typeof(T), value => serializer((T)value), includeSubclasses);

        public void SetDeserializer<T>(Func<Type, object?, T?> deserializer, bool includeSubclasses = false)
            where T : class => Deserializers.Set(typeof(T), deserializer, includeSubclasses);
    }
}
