using System.Collections;
using System.Globalization;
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

    /// <summary>Reads a field, or a property through its getter.</summary>
    public static Func<object, object?> GetGetMethod(MemberInfo member) =>
        member is FieldInfo field ? field.GetValue : ((PropertyInfo)member).GetValue;

    /// <summary>Writes a field, or a property through its setter.</summary>
    public static Action<object, object?> GetSetMethod(MemberInfo member) =>
        member is FieldInfo field ? field.SetValue : ((PropertyInfo)member).SetValue;

    /// <summary>Null when the member or type does not carry the attribute itself; those of base types do not count.</summary>
    public static T? GetAttribute<T>(MemberInfo member)
        where T : Attribute => member.GetCustomAttribute<T>(inherit: false);

    /// <summary>Null when no constructor has exactly these parameters.</summary>
    public static ConstructorInfo? GetConstructorInfo(Type type, params Type[] parameterTypes) =>
        type.GetConstructor(Declared | BindingFlags.ExactBinding, parameterTypes);

    /// <summary>Creates an instance from the constructor's arguments; null when no constructor has exactly these parameters.</summary>
    public static Func<object?[], object>? GetConstructor(Type type, params Type[] parameterTypes) =>
        GetConstructorInfo(type, parameterTypes) is { } constructor ? constructor.Invoke : null;

    public static bool IsNullableType(Type type) => Nullable.GetUnderlyingType(type) is not null;

    /// <summary>The value of a nullable value type, converted to its underlying type; null stays null.</summary>
    public static object? ToNullableType(object? value, Type nullableType) =>
        value is null ? null : Convert.ChangeType(value, Nullable.GetUnderlyingType(nullableType)!, CultureInfo.InvariantCulture);

    public static bool IsTypeDictionary(Type type) =>
        typeof(IDictionary).IsAssignableFrom(type) || IsConstructedFrom(type, typeof(IDictionary<,>));

    /// <summary>Whether the type is the generic list, collection or enumerable interface itself, which is read as a list.</summary>
    public static bool IsTypeGenericeCollectionInterface(Type type) =>
        IsConstructedFrom(type, typeof(IList<>))
        || IsConstructedFrom(type, typeof(ICollection<>))
        || IsConstructedFrom(type, typeof(IEnumerable<>));

    /// <summary>The element type of a generic list; for any other type its first type argument, or null when it has none.</summary>
    public static Type? GetGenericListElementType(Type type) =>
        (GetInterfaceArguments(type, typeof(IList<>)) ?? type.GenericTypeArguments).FirstOrDefault();

    /// <summary>The types of keys and values; null for a type that is no dictionary.</summary>
    public static Type[]? GetDictionaryTypes(Type type) => GetInterfaceArguments(type, typeof(IDictionary<,>));

    /// <summary>Null for a type that is no collection.</summary>
    public static Type? GetGenericCollectionElementType(Type type) =>
        type.IsArray ? type.GetElementType() : GetInterfaceArguments(type, typeof(IEnumerable<>))?[0];

    /// <summary>The type arguments with which the type implements a generic interface; null when it does not.</summary>
    public static Type[]? GetInterfaceArguments(Type type, Type genericInterface) =>
        type.GetInterfaces().Prepend(type).FirstOrDefault(face => IsConstructedFrom(face, genericInterface))?.GetGenericArguments();

    private static bool IsConstructedFrom(Type type, Type definition) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == definition;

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
