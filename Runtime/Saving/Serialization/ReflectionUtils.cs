using System.Reflection;

namespace Lattix.Saving.Serialization;

/// <summary>What the serialiser asks of types. Members and constructors of any visibility count.</summary>
public static class ReflectionUtils
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>In declaration order, the type's own before those of its base types.</summary>
    public static IEnumerable<PropertyInfo> GetProperties(Type type) => GetMembers(type, static level => level.GetProperties(Declared));

    /// <inheritdoc cref="GetProperties"/>
    public static IEnumerable<FieldInfo> GetFields(Type type) => GetMembers(type, static level => level.GetFields(Declared));

    /// <summary>Null unless the compiler has generated the property's storage.</summary>
    public static FieldInfo? GetBackingField(PropertyInfo property) =>
        property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", Declared);

    /// <summary>Null when no constructor has exactly these parameters.</summary>
    public static ConstructorInfo? GetConstructorInfo(Type type, params Type[] parameterTypes) =>
        type.GetConstructor(Declared | BindingFlags.ExactBinding, parameterTypes);

    public static bool IsNullableType(Type type) => Nullable.GetUnderlyingType(type) is not null;

    /// <summary>The types of keys and values; null for a type that is no dictionary.</summary>
    public static Type[]? GetDictionaryTypes(Type type) => GetInterfaceArguments(type, typeof(IDictionary<,>));

    /// <summary>Null for a type that is no collection.</summary>
    public static Type? GetGenericCollectionElementType(Type type) =>
        type.IsArray ? type.GetElementType() : GetInterfaceArguments(type, typeof(IEnumerable<>))?[0];

    /// <summary>The type arguments with which the type implements a generic interface; null when it does not.</summary>
    public static Type[]? GetInterfaceArguments(Type type, Type genericInterface) =>
        type.GetInterfaces()
            .Prepend(type)
            .FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == genericInterface)
            ?.GetGenericArguments();

    private static IEnumerable<T> GetMembers<T>(Type type, Func<Type, T[]> getDeclared)
        where T : MemberInfo
    {
        for (var level = type; level is not null; level = level.BaseType)
        {
            foreach (var member in getDeclared(level).OrderBy(static member => member.MetadataToken))
                yield return member;
        }
    }
}
