/*
 * Registers SceneLoadInjector and, under IInstantiator, InstantiationInjector as shared services
 * of the given container.
 */
using Engine.Injection;

namespace Lattix.DependencyInjection;

internal static class InjectionServices
{
    public static void Add(Container container)
    {
        container.AddShared<SceneLoadInjector>();
        container.AddShared<IInstantiator, InstantiationInjector>();
    }
}
