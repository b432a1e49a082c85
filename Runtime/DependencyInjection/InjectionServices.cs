using Engine.Injection;

namespace Lattix.DependencyInjection;

internal static class InjectionServices
{
    /// <summary>For the application's container and for that of every save game: each injects what it knows itself.</summary>
    public static void Add(Container container)
    {
        container.AddShared<SceneLoadInjector>();
        container.AddShared<IInstantiator, InstantiationInjector>();
    }
}
