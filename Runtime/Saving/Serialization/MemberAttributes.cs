namespace Lattix.Saving.Serialization;

/// <summary>Which members of exactly this type are stored.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class SerializationInclusionStrategyAttribute(InclusionStrategyLevel includeProperties, InclusionStrategyLevel includeFields)
    : Attribute
{
    public InclusionStrategyLevel IncludeProperties { get; } = includeProperties;

    public InclusionStrategyLevel IncludeFields { get; } = includeFields;
}

/// <summary>The member is stored in any case.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SerializeAttribute : Attribute;

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DoNotSerializeAttribute : Attribute;

/// <summary>
/// Stored data may lack this member, which then keeps its initial value or gets an empty one. Without the mark, a member whose type
/// is not nullable is required. On a type, the mark applies to all members that the type declares.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class, Inherited = false)]
public sealed class NeverNullAttribute : Attribute;

/// <summary>Two records that differ only here count as the same.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class IgnoreDifferencesAttribute : Attribute;

/// <summary>The value that is not worth keeping, instead of the type's default.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TrivialValueAttribute(object? value) : Attribute
{
    public object? Value { get; } = value;
}

/// <summary>No value of the member makes its record worth keeping.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class IgnoreNonTrivialValueAttribute : Attribute;

/// <summary>A collection with null entries is valid.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AllowNullEntriesAttribute : Attribute;

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DoNotCollectDifferencesAttribute : Attribute;
