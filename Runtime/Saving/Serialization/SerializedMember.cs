using System.ComponentModel.DataAnnotations;
using System.Reflection;
using Lattix.Util.Text;

namespace Lattix.Saving.Serialization;

/// <summary>
/// A stored member of a type. Stored data may lack it when its type is nullable or a value type, or when it carries
/// <see cref="NeverNullAttribute"/>; any other member is required. A text is cut to its <see cref="MaxLengthAttribute"/>.
/// </summary>
public sealed class SerializedMember
{
    private readonly FieldInfo storage;
    private readonly TypeInfo typeInfo;
    private readonly object? trivialValue;
    private readonly bool collectsDifferences;
    private readonly int maxLength;

    /// <param name="storage">The field, also of a property.</param>
    internal SerializedMember(FieldInfo storage)
    {
        this.storage = storage;
        MemberInfo member = storage;
        var context = new NullabilityInfoContext();
        NullabilityInfo nullability;
        if (storage.Name is ['<', .. var rest])
        {
            var property = storage.DeclaringType!.GetProperty(
                rest[..rest.IndexOf('>')],
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            )!;
            (member, nullability) = (property, context.Create(property));
        }
        else
        {
            nullability = context.Create(storage);
        }

        Key = member.Name;
        typeInfo = TypeInfo.Of(Type);
        Optional =
            Type.IsValueType || nullability.ReadState == NullabilityState.Nullable ? MissingValueBehavior.Optional
            : member.IsDefined(typeof(NeverNullAttribute)) || storage.DeclaringType!.IsDefined(typeof(NeverNullAttribute))
                ? MissingValueBehavior.EnsureNotNull
            : MissingValueBehavior.Error;

        IgnoreDifferences = member.IsDefined(typeof(IgnoreDifferencesAttribute));
        AlwaysTrivial = member.IsDefined(typeof(IgnoreNonTrivialValueAttribute));
        trivialValue = ReflectionUtils.GetAttribute<TrivialValueAttribute>(member) is { } trivial ? trivial.Value : typeInfo.Default;
        maxLength = ReflectionUtils.GetAttribute<MaxLengthAttribute>(member)?.Length ?? int.MaxValue;
        collectsDifferences = !member.IsDefined(typeof(DoNotCollectDifferencesAttribute));
        AllowsNullEntries =
            member.IsDefined(typeof(AllowNullEntriesAttribute))
            || nullability.ElementType?.ReadState == NullabilityState.Nullable
            || Array.Exists(nullability.GenericTypeArguments, static argument => argument.ReadState == NullabilityState.Nullable);
    }

    /// <summary>Its name, under which it is stored.</summary>
    public string Key { get; }

    public Type Type => storage.FieldType;

    public MissingValueBehavior Optional { get; }

    public bool IgnoreDifferences { get; }

    /// <summary>No value of it makes a record worth keeping.</summary>
    public bool AlwaysTrivial { get; }

    /// <summary>Its null entries are valid: they are empty places.</summary>
    public bool AllowsNullEntries { get; }

    public object? GetValue(object owner) => storage.GetValue(owner);

    /// <exception cref="ArgumentException">The value is of another type.</exception>
    public void SetValue(object owner, object? value) =>
        storage.SetValue(owner, value is string text ? text.MaxSubstring(maxLength) : value);

    public bool DiffersFrom(object? mine, object? theirs) => !IgnoreDifferences && typeInfo.DiffersFrom(mine, theirs);

    public bool IsTrivial(object? value) => AlwaysTrivial || typeInfo.IsTrivial(value, trivialValue);

    public bool Validate(object? value) => typeInfo.Validate(value, Optional == MissingValueBehavior.Optional, AllowsNullEntries);

    public void CollectDifferences(
        object? updated,
        object? original,
        List<Difference> differences,
        string? prefix,
        CollectDifferencesContext context
    )
    {
        if (collectsDifferences)
            typeInfo.CollectDifferences(updated, original, differences, prefix, Key, context);
    }

    /// <summary>An empty value; fails for a type that cannot be made without knowing more.</summary>
    public object CreateDefaultValue() => typeInfo.CreateDefaultValue();
}
