/*
 * Creates scene objects, components, assets and plain instances, and injects them from one
 * container. Content loads receive InjectTree as a callback, while copies and new objects pass
 * through Enter, which injects the tree and then attaches it to its parent or the active scene. In
 * trees and for added components only those with IInjectOnLoad are injected; assets and plain
 * instances need no such mark. The component overloads copy the whole object and then find the
 * counterpart by its place.
 */
using Engine.Assets;
using Engine.Injection;
using Lattix.Util.Content;

namespace Lattix.DependencyInjection;

/// <summary>Injects new objects from the container that built this injector, which may be a save game's.</summary>
[InjectedClass]
public sealed class InstantiationInjector(Container container) : IInstantiator
{
    public void Instantiate(AssetReference<SceneObject>? assetReference, SceneObject? parent, Action<SceneObject?>? callback) =>
        ContentLoaderHelper.InstantiateGameObject(assetReference, parent, callback, InjectTree);

    public void Instantiate(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent,
        Action<SceneObject?>? callback
    ) => ContentLoaderHelper.InstantiateGameObject(assetReference, position, rotation, parent, callback, InjectTree);

    public Task<SceneObject?> InstantiateAsync(
        AssetReference<SceneObject>? assetReference,
        SceneObject? parent = null,
        CancellationToken cancellation = default
    ) => ContentLoaderHelper.InstantiateGameObjectAsync(assetReference, parent, cancellation, InjectTree);

    public Task<SceneObject?> InstantiateAsync(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent = null,
        CancellationToken cancellation = default
    ) => ContentLoaderHelper.InstantiateGameObjectAsync(assetReference, position, rotation, parent, cancellation, InjectTree);

    public ContentHandle<SceneObject> InstantiateAsync(string? key, SceneObject? parent, bool instantiateInWorldSpace)
    {
        var handle = new ContentInstantiation(key, instantiateInWorldSpace ? null : parent, null, InjectTree).Track();
        // The instantiation above got no parent in this case, so the template's place is not taken
        // relative to one. The parent is attached on completion, and a null result is skipped.
        if (instantiateInWorldSpace && parent.IsAlive())
            handle.Completed += made => made.Result?.SetParent(parent);
        return handle;
    }

    public SceneObject? Instantiate(SceneObject? original, SceneObject? parent = null, bool worldPositionStays = false) =>
        Validate(original, nameof(SceneObject), parent) ? Enter(original.Copy(), parent, worldPositionStays) : null;

    public SceneObject? Instantiate(SceneObject? original, Vector3 position, Quaternion rotation, SceneObject? parent = null)
    {
        if (!Validate(original, nameof(SceneObject), parent))
            return null;

        var copy = original.Copy();
        // The place is set before the parent is attached, and worldPositionStays makes Enter keep
        // it. Attaching first would leave the position to be set on an object that has already
        // entered the scene.
        copy.Transform.SetPositionAndRotation(position, rotation);
        return Enter(copy, parent, worldPositionStays: true);
    }

    /// <summary>
    /// Validates before the inner overload does, because original.SceneObject is read here first.
    /// The log then also names the component's type instead of SceneObject.
    /// </summary>
    public T? Instantiate<T>(T? original, SceneObject? parent = null, bool worldPositionStays = false)
        where T : Component =>
        Validate(original, typeof(T).Name, parent) ? Find(Instantiate(original.SceneObject, parent, worldPositionStays), original) : null;

    public T? Instantiate<T>(T? original, Vector3 position, Quaternion rotation, SceneObject? parent = null)
        where T : Component =>
        Validate(original, typeof(T).Name, parent) ? Find(Instantiate(original.SceneObject, position, rotation, parent), original) : null;

    /// <param name="callback">Receives the scene once it runs, or null when there is none of that name.</param>
    public void LoadSceneAsync(string sceneName, SceneLoadMode mode, Action<Scene?> callback)
    {
        // An unknown name calls back with null before this method returns. A known one calls back
        // when the load's task has completed, and the caller gets no task to await.
        if (World.Current.Scenes.IsKnown(sceneName))
            AsyncUtil.FireAndForget(HandOverAsync(World.Current.Scenes.LoadAsync(sceneName, mode)));
        else
            callback(null);

        async Task HandOverAsync(SceneLoad load) => callback(await load.Task);
    }

    public T AddComponent<T>(SceneObject go)
        where T : Component, new() => go.AddComponent(new T(), InjectMarked);

    public Component AddComponent(SceneObject go, Type componentType) => go.AddComponent(componentType, InjectMarked);

    public SceneObject NewGameObject(string name, params Type[] components)
    {
        var made = new SceneObject(name);
        // Added without injection, because Enter injects the whole object once all of its
        // components exist.
        foreach (var type in components)
            made.AddComponent(type);
        return Enter(made, parent: null, worldPositionStays: false);
    }

    public T NewScriptableObject<T>()
        where T : DataAsset, new() => Inject(DataAsset.Create<T>());

    public T NewInstance<T>()
        where T : class, new() => Inject(new T());

    /// <summary>
    /// The constructor runs before the injection, so it cannot use the injected properties yet.
    /// </summary>
    public T NewInstance<T>(params object?[] args)
        where T : class => Inject((T)Activator.CreateInstance(typeof(T), args)!);

    private static bool Validate([NotNullWhen(true)] object? original, string kind, SceneObject? parent)
    {
        if (original.IsAlive())
            return true;

        // The parent serves the log message only; a missing or destroyed one does not fail the
        // check.
        var place = parent.IsAlive() ? parent.Name : "(null parent)";
        Log.E($"The template to instantiate is null or destroyed ({kind}) parent={place}", logAsSevereFailure: true);
        return false;
    }

    /// <summary>The counterpart of a component in a copy of its object.</summary>
    private static T? Find<T>(SceneObject? copy, T original)
        where T : Component
    {
        // Counts the components in front of the original. For the third one the place is 2, and
        // Components[2] of the copy is its counterpart, which relies on the copy keeping the order
        // of the components. A null copy gives null.
        var place = original.SceneObject.Components.TakeWhile(component => component != original).Count();
        return copy?.Components[place] as T;
    }

    private SceneObject Enter(SceneObject made, SceneObject? parent, bool worldPositionStays)
    {
        // Must come before the object joins a parent or the scene, since its components may run
        // from then on and must find their services.
        InjectTree(made);
        if (parent.IsAlive())
            made.SetParent(parent, worldPositionStays);
        else
            World.Current.Scenes.Active.Add(made);
        return made;
    }

    private void InjectTree(SceneObject root)
    {
        foreach (var component in InjectionTargets.Among(root.GetComponentsInChildren<Component>(includeInactive: true)))
            container.Inject(component);
    }

    /// <summary>
    /// Handed to AddComponent as a callback. Unlike InjectTree, it passes over an unmarked
    /// component without the error that InjectionTargets would log.
    /// </summary>
    private void InjectMarked(Component component)
    {
        if (component is IInjectOnLoad)
            container.Inject(component);
    }

    private T Inject<T>(T made)
        where T : class
    {
        container.Inject(made);
        return made;
    }
}
