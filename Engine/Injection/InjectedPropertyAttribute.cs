namespace Engine.Injection;

/// <summary>
/// Marks a property that the container fills. It is not copied with its component: a copy receives services of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public class InjectedPropertyAttribute : NotSerializedAttribute;
