namespace Lattix.DependencyInjection;

/// <summary>
/// A component or asset that receives its services when its scene loads or when it is created through
/// <see cref="IInstantiator"/>. It marks the properties with <see cref="Engine.Injection.InjectedPropertyAttribute"/>.
/// </summary>
public interface IInjectOnLoad;
