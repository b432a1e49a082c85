using Engine.Assets;

namespace Lattix.DependencyInjection;

/// <summary>
/// Creates objects that the container cannot build itself, and injects them. In a new tree of scene objects, every <see
/// cref="IInjectOnLoad"/> component is injected before any of them runs, also on inactive objects.
/// </summary>
public interface IInstantiator
{
    // From content, named by a reference or its address. The result is null when the parent is gone meanwhile.

    /// <inheritdoc cref="Instantiate(AssetReference{SceneObject}, SceneObject, Action{SceneObject})"/>
    void Instantiate(AssetReference<SceneObject>? assetReference, Action<SceneObject?>? callback) =>
        Instantiate(assetReference, null, callback);

    /// <param name="callback">Receives null when there is no such content, too.</param>
    void Instantiate(AssetReference<SceneObject>? assetReference, SceneObject? parent, Action<SceneObject?>? callback);

    /// <inheritdoc cref="Instantiate(AssetReference{SceneObject}, SceneObject, Action{SceneObject})"/>
    void Instantiate(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent,
        Action<SceneObject?>? callback
    );

    Task<SceneObject?> InstantiateAsync(
        AssetReference<SceneObject>? assetReference,
        SceneObject? parent = null,
        CancellationToken cancellation = default
    );

    Task<SceneObject?> InstantiateAsync(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent = null,
        CancellationToken cancellation = default
    );

    /// <summary>Gives the content's own handle, whose release destroys the object.</summary>
    /// <param name="key">The address of the template.</param>
    /// <param name="instantiateInWorldSpace">Keeps the template's place in the world instead of that under the parent.</param>
    ContentHandle<SceneObject> InstantiateAsync(string? key, SceneObject? parent, bool instantiateInWorldSpace);

    // Copies of existing objects. A missing or destroyed original is logged and gives null.

    SceneObject? Instantiate(SceneObject? original, SceneObject? parent = null, bool worldPositionStays = false);

    SceneObject? Instantiate(SceneObject? original, Vector3 position, Quaternion rotation, SceneObject? parent = null);

    /// <summary>Copies the whole object that the component is part of.</summary>
    T? Instantiate<T>(T? original, SceneObject? parent = null, bool worldPositionStays = false)
        where T : Component;

    T? Instantiate<T>(T? original, Vector3 position, Quaternion rotation, SceneObject? parent = null)
        where T : Component;

    // New objects

    T AddComponent<T>(SceneObject go)
        where T : Component, new();

    Component AddComponent(SceneObject go, Type componentType);

    /// <summary>At the root of the active scene.</summary>
    SceneObject NewGameObject(string name, params Type[] components);

    T NewScriptableObject<T>()
        where T : DataAsset, new();

    T NewInstance<T>()
        where T : class, new();

    /// <param name="args">For the constructor that takes them; services do not go there.</param>
    T NewInstance<T>(params object?[] args)
        where T : class;
}
