using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lattix.Saving.Serialization;

/// <summary>Knows which members of each type are stored, unless the type decides itself.</summary>
/// <param name="fields">Also private ones with <see cref="InclusionStrategyLevel.All"/>.</param>
/// <param name="properties">Only those without code of their own.</param>
public sealed class ReflectionInclusionStrategy(InclusionStrategyLevel fields, InclusionStrategyLevel properties)
{
    private readonly ConcurrentDictionary<Type, OrderedDictionary<string, SerializedMember>> members = new();

    /// <summary>The strategy that stores members of every visibility.</summary>
    public static ReflectionInclusionStrategy Instance { get; } = new(InclusionStrategyLevel.All, InclusionStrategyLevel.All);

    /// <summary>By their names in the order in which they are stored: properties before fields, a type's own before those of its base types.</summary>
    public OrderedDictionary<string, SerializedMember> GetMembers(Type type) =>
        members.GetOrAdd(type, static (wanted, strategy) => strategy.FindMembers(wanted), this);

    private static IEnumerable<FieldInfo> FindProperties(Type type, InclusionStrategyLevel level) =>
        from property in ReflectionUtils.GetProperties(type)
        where
            property is { GetMethod: { } getter, SetMethod: not null }
            && getter.IsDefined(typeof(CompilerGeneratedAttribute))
            && IsIncluded(property, level, getter.IsPublic)
        select ReflectionUtils.GetBackingField(property);

    private static IEnumerable<FieldInfo> FindFields(Type type, InclusionStrategyLevel level) =>
        from field in ReflectionUtils.GetFields(type)
        where !field.IsInitOnly && !field.IsDefined(typeof(CompilerGeneratedAttribute)) && IsIncluded(field, level, field.IsPublic)
        select field;

    private static bool IsIncluded(MemberInfo member, InclusionStrategyLevel level, bool isPublic)
    {
        if (member.IsDefined(typeof(DoNotSerializeAttribute)))
            return false;

        return level == InclusionStrategyLevel.All
            || (level == InclusionStrategyLevel.Public && isPublic)
            || member.IsDefined(typeof(SerializeAttribute))
            || member.IsDefined(typeof(SerializedAttribute));
    }

    private OrderedDictionary<string, SerializedMember> FindMembers(Type type)
    {
        var own = ReflectionUtils.GetAttribute<SerializationInclusionStrategyAttribute>(type);
        var (propertyLevel, fieldLevel) = (own?.IncludeProperties ?? properties, own?.IncludeFields ?? fields);

        // Of two members with one name, the base type's takes the place of the other.
        var found = new OrderedDictionary<string, SerializedMember>();
        foreach (var storage in FindProperties(type, propertyLevel).Concat(FindFields(type, fieldLevel)))
        {
            var member = new SerializedMember(storage);
            found[member.Key] = member;
        }

        return found;
    }
}
