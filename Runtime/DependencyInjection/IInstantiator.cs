using Engine.Assets;

namespace Lattix.DependencyInjection;

/// <summary>
/// Creates whatever the container cannot build itself, and gives it its services. In a new tree of scene objects every
/// component that implements <see cref="IInjectOnLoad"/> receives them, also on inactive objects, before any of them runs.
/// </summary>
public interface IInstantiator
{
    // From content. The callback receives null when there is no such content or the parent is gone meanwhile.

    void Instantiate(AssetReference assetReference, SceneObject? parent, Action<SceneObject?>? callback);

    void Instantiate(AssetReference assetReference, Vector3 position, Quaternion rotation, SceneObject? parent, Action<SceneObject?>? callback);

    void Instantiate(AssetReference assetReference, Action<SceneObject?>? callback);

    void Instantiate(string assetReferencePath, SceneObject? parent, Action<SceneObject?>? callback);

    /// <summary>Null when the parent is gone meanwhile.</summary>
    Task<SceneObject?> InstantiateAsync(AssetReference assetReference, SceneObject? parent, CancellationToken cancellation = default);

    Task<SceneObject?> InstantiateAsync(
        AssetReference assetReference, Vector3 position, Quaternion rotation, SceneObject? parent, CancellationToken cancellation = default);

    Task<SceneObject?> InstantiateAsync(AssetReference assetReference, CancellationToken cancellation = default);

    /// <summary>For those who look after the handle themselves: its release destroys the object.</summary>
    ContentHandle<SceneObject> InstantiateAsync(string address, SceneObject? parent, bool instantiateInWorldSpace);

    // Copies of something that is there already. A missing or destroyed original is logged and gives null.

    SceneObject? Instantiate(SceneObject? original, SceneObject? parent = null, bool worldPositionStays = false);

    SceneObject? Instantiate(SceneObject? original, Vector3 position, Quaternion rotation, SceneObject? parent = null);

    /// <summary>Copies the whole object that the component is part of.</summary>
    T? Instantiate<T>(T? original, SceneObject? parent = null, bool worldPositionStays = false) where T : Component;

    T? Instantiate<T>(T? original, Vector3 position, Quaternion rotation, SceneObject? parent = null) where T : Component;

    // New things

    T AddComponent<T>(SceneObject go) where T : Component, new();

    Component AddComponent(SceneObject go, Type componentType);

    /// <summary>At the root of the active scene.</summary>
    SceneObject NewGameObject(string name, params Type[] components);

    T NewScriptableObject<T>() where T : DataAsset, new();

    T NewInstance<T>() where T : class, new();

    /// <param name="args">For the constructor that takes them; services do not go there.</param>
    T NewInstance<T>(params object?[] args) where T : class;
}
