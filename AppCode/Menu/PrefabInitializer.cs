using Engine.Assets;
using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Menu;

/// <summary>Hands the game's templates to the <see cref="Menu.PrefabLocator"/> as soon as it has its services.</summary>
public sealed class PrefabInitializer : Component, IInjectOnLoad, IInjectionCallback
{
    public required IReadOnlyList<ObjectTemplate> Templates { get; init; }

    [InjectedProperty]
    private PrefabLocator PrefabLocator { get; set; } = null!;

    public void PostInject(Action<object> inject) => PrefabLocator.StorePrefabs(this);
}
