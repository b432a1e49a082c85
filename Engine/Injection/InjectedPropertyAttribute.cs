namespace Engine.Injection;

/// <summary>
/// Marks a property that the container fills. Getter and setter are both public or both not. It is no setting: a copy of the
/// object asks for services of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public class InjectedPropertyAttribute : NotSerializedAttribute;
