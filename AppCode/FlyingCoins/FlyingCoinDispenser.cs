using Engine.Assets;
using Engine.Drawing;
using Lattix.DependencyInjection;

namespace PDLX.FlyingCoins;

/// <summary>Lets the coins of one flight go, one after the other.</summary>
public abstract class FlyingCoinDispenser : Component
{
    /// <summary>Null without a template.</summary>
    internal static async Task<T?> CreateAsync<T>(AssetReference<SceneObject>? template, IInstantiator di)
        where T : FlyingCoinDispenser => template is { IsValid: true } ? (await di.InstantiateAsync(template))?.GetComponent<T>() : null;
}

/// <summary>Every coin is an object of its own.</summary>
public abstract class GameObjectFlyingCoinDispenser : FlyingCoinDispenser
{
    /// <param name="callback">Receives each coin's object before it is seen.</param>
    public abstract void Initialize(Action<SceneObject> callback);
}

/// <summary>The coins are particles that share a picture.</summary>
public abstract class ParticleSystemFlyingCoinDispenser : FlyingCoinDispenser
{
    public abstract void SetCoinSprite(Sprite sprite);
}
