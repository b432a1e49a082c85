namespace Lattix.Util.Objects;

/// <summary>Says how an editor offers a setting. The game itself does not read it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class InspectorAttribute : Attribute;

/// <summary>A text that holds a date.</summary>
public sealed class DateTimeStringAttribute(string? format = null, bool includeTime = true) : InspectorAttribute
{
    public const string DefaultFormat = "yyyy-MM-dd HH:mm:ss";

    public string Format { get; } = string.IsNullOrEmpty(format) ? DefaultFormat : format;

    public bool IncludeTime { get; } = includeTime;
}

/// <summary>One of the assets that a search finds.</summary>
public sealed class DropdownAssetAttribute(string searchPattern, bool allowNull) : InspectorAttribute
{
    public string SearchPattern { get; } = searchPattern;

    public bool AllowNull { get; } = allowNull;
}

/// <summary>An object that is edited in place.</summary>
public sealed class InlineObjectReferenceAttribute : InspectorAttribute;

/// <summary>Shown, not changed.</summary>
public sealed class ReadOnlyAttribute : InspectorAttribute;

/// <summary>The name of a built-in resource.</summary>
public sealed class ResourceReferenceAttribute(Type resourceType, bool forceResource) : InspectorAttribute
{
    public Type ResourceType { get; } = resourceType;

    public bool ForceResource { get; } = forceResource;
}

/// <summary>Any number of an enumeration's members at once.</summary>
public sealed class BitMaskAttribute(Type aType) : InspectorAttribute
{
    public Type propType { get; } = aType;
}
