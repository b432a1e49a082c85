namespace Lattix.DependencyInjection;

/// <summary>Tells the reader that the container builds this class and fills its constructor.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectedClassAttribute : Attribute;
