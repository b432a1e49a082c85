namespace Engine.Objects;

public enum SceneLoadMode
{
    /// <summary>Replaces all scenes but the persistent one.</summary>
    Single,

    /// <summary>Joins the loaded ones.</summary>
    Additive,
}

/// <summary>Knows the scenes that can be loaded and keeps the loaded ones in order.</summary>
public sealed class SceneManager
{
    private readonly World world;
    private readonly Dictionary<string, SceneRecipe> recipes = [];
    private readonly List<string> buildOrder = [];
    private readonly List<Scene> loaded = [];

    internal SceneManager(World world)
    {
        this.world = world;
        Persistent = new Scene(world, "Persistent") { IsLoaded = true };
    }

    /// <summary>Raised when a scene's objects are built and before any of them runs.</summary>
    public event Action<Scene>? SceneEntering;

    /// <summary>Raised on the main thread after a scene's objects have been created.</summary>
    public event Action<Scene, SceneLoadMode>? SceneLoaded;

    /// <summary>Loaded scenes in the order of loading, without the persistent one.</summary>
    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Holds the objects that survive scene loads.</summary>
    public Scene Persistent { get; }

    /// <summary>The names of all scenes that can be loaded, in the order of registration.</summary>
    public IReadOnlyList<string> Known => buildOrder;

    /// <summary>The scene that new objects go to: the one loaded last with <see cref="SceneLoadMode.Single"/>, or the first.</summary>
    public Scene Active => loaded.Count > 0 ? loaded[0] : Persistent;

    /// <param name="inBackground">Lets a large scene be built on another thread, so that it holds up no frame.</param>
    public void Register(string name, Action<Scene> build, bool inBackground = false)
    {
        if (!recipes.ContainsKey(name))
            buildOrder.Add(name);
        recipes[name] = new SceneRecipe(build, inBackground);
    }

    public bool IsKnown(string name) => recipes.ContainsKey(name);

    /// <summary>Builds the scene over the next frames. Its objects wait inactive until the load is allowed to activate.</summary>
    public SceneLoad LoadAsync(string name, SceneLoadMode mode = SceneLoadMode.Single) => LoadAsync(name, Find(name), mode);

    /// <summary>Loads a scene synchronously.</summary>
    public Scene Load(string name, SceneLoadMode mode = SceneLoadMode.Single) => Enter(Prepare(name, Find(name)), mode);

    public void Unload(Scene scene)
    {
        if (!loaded.Remove(scene))
            return;

        foreach (var root in scene.RootObjects.ToArray())
            root.DestroyNow();
        scene.IsLoaded = false;
    }

    /// <summary>Moves a root object to the persistent scene, where no scene load touches it.</summary>
    public void KeepAcrossLoads(SceneObject root)
    {
        if (root.Parent is not null)
            root.SetParent(null);
        if (root.Scene != Persistent)
            Persistent.Add(root);
    }

    /// <summary>Every component of a class or interface in all loaded scenes, the persistent one last.</summary>
    public IEnumerable<T> FindAll<T>(bool includeInactive = false)
        where T : class => loaded.ToArray().Append(Persistent).SelectMany(scene => scene.FindAll<T>(includeInactive));

    /// <summary>The first component of a class or interface in any loaded scene, or null.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        T? found = null;
        for (var i = 0; found is null && i < loaded.Count; i++)
            found = loaded[i].Find<T>(includeInactive);
        return found ?? Persistent.Find<T>(includeInactive);
    }

    public SceneObject? FindObject(string name) =>
        loaded
            .Append(Persistent)
            .SelectMany(scene => scene.RootObjects)
            .Select(root => root.Name == name ? root : root.FindDescendant(name))
            .FirstOrDefault(found => found is not null);

    /// <summary>Every scene object, inactive ones included, the persistent scene's last.</summary>
    public IEnumerable<SceneObject> FindAllObjects()
    {
        return loaded.ToArray().Append(Persistent).SelectMany(scene => scene.RootObjects.ToArray()).SelectMany(WithDescendants);

        static IEnumerable<SceneObject> WithDescendants(SceneObject root) =>
            root.Children.ToArray().SelectMany(WithDescendants).Prepend(root);
    }

    /// <summary>Loads a scene that is not part of the program itself.</summary>
    internal SceneLoad LoadAsync(string name, SceneRecipe recipe, SceneLoadMode mode)
    {
        var load = new SceneLoad(name, mode);
        world.Routines.Start(null, Load(load, recipe));
        return load;
    }

    private SceneRecipe Find(string name) =>
        recipes.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no scene '{name}'.", nameof(name));

    private System.Collections.IEnumerator Load(SceneLoad load, SceneRecipe recipe)
    {
        yield return null;
        var preparation = PrepareAsync(load.Name, recipe);
        while (!preparation.IsCompleted)
            yield return null;

        if (preparation.Exception?.InnerException is { } failure)
        {
            EngineLog.Exception(failure);
            load.Fail(failure);
            yield break;
        }

        load.Hold();
        while (!load.MayActivate && !load.IsCancelled)
            yield return null;

        if (!load.IsCancelled)
            load.Complete(Enter(preparation.Result, load.Mode));
    }

    /// <summary>Builds the scene and sends what it shows ahead to the graphics card.</summary>
    private async Task<Scene> PrepareAsync(string name, SceneRecipe recipe)
    {
        var scene = recipe.IsForBackground ? await Task.Run(() => Prepare(name, recipe)) : Prepare(name, recipe);
        foreach (var root in scene.RootObjects)
            await world.Rendering.Delivery.SendAsync(root);
        return scene;
    }

    private Scene Prepare(string name, SceneRecipe recipe)
    {
        // Nothing in the scene runs before it is entered, so a half-built one is never seen.
        var scene = new Scene(world, name);
        recipe.Build(scene);
        return scene;
    }

    private Scene Enter(Scene scene, SceneLoadMode mode)
    {
        if (mode == SceneLoadMode.Single)
        {
            foreach (var old in loaded.ToArray())
                Unload(old);
        }

        loaded.Add(scene);
        SceneEntering.CallAll(scene);
        scene.IsLoaded = true;
        scene.LoadTime = world.Clock.Time;
        foreach (var root in scene.RootObjects.ToArray())
            root.RefreshActivity();
        SceneLoaded?.Invoke(scene, mode);
        return scene;
    }
}

/// <summary>Describes how a scene is built.</summary>
/// <param name="IsForBackground">It may be built on any thread.</param>
internal sealed record SceneRecipe(Action<Scene> Build, bool IsForBackground);
