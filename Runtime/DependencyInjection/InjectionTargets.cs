/*
 * Filters components down to those that implement IInjectOnLoad, which SceneLoadInjector and
 * InstantiationInjector then inject. A component without the interface is only checked: when its
 * first property marked with InjectedPropertyAttribute is null, an error names the class and
 * property.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Engine.Injection;

namespace Lattix.DependencyInjection;

/// <summary>Picks the components that receive services, and reports those that ask for some but would be passed over.</summary>
internal static class InjectionTargets
{
    private const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// Keeps null for a type without a marked property, so that the reflection search is not
    /// repeated for such types either.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, PropertyInfo?> FirstInjectedProperty = [];

    public static List<Component> Among(IEnumerable<Component> components)
    {
        var targets = new List<Component>();
        foreach (var component in components)
        {
            if (component is IInjectOnLoad)
                targets.Add(component);
            else if (
                FirstInjectedProperty.GetOrAdd(component.GetType(), FindInjectedProperty) is { } property
                && property.GetValue(component) is null
            )
                Log.E($"{component.GetType().Name}.{property.Name} stays empty: the class must implement {nameof(IInjectOnLoad)}.");
        }

        return targets;
    }

    private static PropertyInfo? FindInjectedProperty(Type type) =>
        type.GetProperties(AnyInstance).FirstOrDefault(property => property.IsDefined(typeof(InjectedPropertyAttribute), inherit: true));
}
