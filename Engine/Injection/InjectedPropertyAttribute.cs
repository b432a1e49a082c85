namespace Engine.Injection;

/// <summary>Marks a property that the container fills. Getter and setter are both public or both not.</summary>
[AttributeUsage(AttributeTargets.Property)]
public class InjectedPropertyAttribute : Attribute;
