using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// A field of an object's stored settings: a public field, a property that can be set from outside, or a member marked as
/// serialised.
/// </summary>
public sealed class SerializedField
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, SerializedField[]> FieldsByType = [];

    private readonly FieldInfo storage;

    private SerializedField(FieldInfo storage, MemberInfo member, bool isPublic)
    {
        this.storage = storage;
        Member = member;
        IsPublic = isPublic;
    }

    public string Name => Member.Name;

    public Type Type => storage.FieldType;

    /// <summary>The field or property as it is declared.</summary>
    public MemberInfo Member { get; }

    public bool IsPublic { get; }

    /// <summary>All stored settings of a class, base classes first, in order of declaration.</summary>
    public static IReadOnlyList<SerializedField> Of(Type type)
    {
        lock (FieldsByType)
        {
            if (!FieldsByType.TryGetValue(type, out var fields))
                FieldsByType[type] = fields = [.. FindAll(type)];
            return fields;
        }
    }

    /// <summary>The setting with exactly this name, or null.</summary>
    public static SerializedField? Find(Type type, string name)
    {
        foreach (var field in Of(type))
        {
            if (field.Name == name)
                return field;
        }

        return null;
    }

    /// <summary>What a type of list or array holds; null for any other type.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    public object? GetValue(object owner) => storage.GetValue(owner);

    public void SetValue(object owner, object? value) => storage.SetValue(owner, value);

    public override string ToString() => $"{Member.DeclaringType?.Name}.{Name}";

    private static IEnumerable<SerializedField> FindAll(Type type)
    {
        if (type.BaseType is { } above)
        {
            foreach (var field in Of(above))
                yield return field;
        }

        foreach (var field in type.GetFields(Declared))
        {
            var property = PropertyBehind(field);
            var isPublic = property is null ? field is { IsPublic: true, IsInitOnly: false } : property.SetMethod is { IsPublic: true };
            var member = (MemberInfo?)property ?? field;
            if (member.IsDefined(typeof(SerializedAttribute)) || (isPublic && !member.IsDefined(typeof(NotSerializedAttribute))))
                yield return new SerializedField(field, member, isPublic);
        }
    }

    /// <summary>The property whose value the compiler keeps in this field.</summary>
    private static PropertyInfo? PropertyBehind(FieldInfo field) =>
        field.Name is ['<', .. var rest] && rest.IndexOf('>') is var end and > 0
            ? field.DeclaringType!.GetProperty(rest[..end], Declared)
            : null;
}
