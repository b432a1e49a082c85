using System.Reflection;

namespace Lattix.DesignConsole.Inspection;

/// <summary>A stored value that the editor screens list: a field, or a property whose value the compiler keeps.</summary>
public sealed class InspectedField
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly FieldInfo storage;
    private readonly PropertyInfo? property;

    private InspectedField(FieldInfo storage)
    {
        this.storage = storage;
        if (storage.Name is ['<', .. var rest] && rest.IndexOf('>') is var end and > 0)
            property = storage.DeclaringType!.GetProperty(rest[..end], Declared);
    }

    public MemberInfo Member => (MemberInfo?)property ?? storage;

    public string Name => Member.Name;

    public Type Type => storage.FieldType;

    public bool IsWritable => property is null ? !storage.IsInitOnly : property.SetMethod is { } setter && (setter.IsPublic || IsMarked);

    private bool IsMarked => Member.IsDefined(typeof(SerializedAttribute));

    private bool IsListed => IsMarked || (property?.GetMethod?.IsPublic ?? storage.IsPublic);

    /// <summary>The instance members of a type and its bases that are public or marked as serialised, sorted by name.</summary>
    public static List<InspectedField> Of(Type type)
    {
        var fields = new List<InspectedField>();
        for (var level = type; level is not null; level = level.BaseType)
            fields.AddRange(
                level.GetFields(Declared).Select(static field => new InspectedField(field)).Where(static field => field.IsListed)
            );
        return [.. fields.OrderBy(static field => field.Name, StringComparer.Ordinal)];
    }

    public object? GetValue(object owner) => storage.GetValue(owner);

    public void SetValue(object owner, object? value)
    {
        if (property is null)
            storage.SetValue(owner, value);
        else
            property.SetValue(owner, value);
    }
}
