namespace Engine.Objects;

/// <summary>A set of objects that is loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public string Name { get; }

    public World World { get; }

    /// <summary>Objects run only while their scene is loaded, not while it is being built.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The scaled time at which it was loaded.</summary>
    public double LoadTime { get; internal set; }

    public IReadOnlyList<SceneObject> RootObjects => RootList;

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Adds a tree that was built outside any scene; its components start running.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.Parent is not null)
            throw new InvalidOperationException($"'{root.Name}' is a child of '{root.Parent.Name}'; only roots are added to a scene.");

        root.Scene?.RootList.Remove(root);
        RootList.Add(root);
        root.EnterScene(this);
        root.RefreshActivity();
        return root;
    }

    /// <summary>A new empty object at the root of this scene.</summary>
    public SceneObject Create(string name) => Add(new SceneObject(name));

    public SceneObject CreateUi(string name) => Add(SceneObject.CreateUi(name));

    /// <summary>Every component of a class or interface, object by object in tree order.</summary>
    public IEnumerable<T> FindAll<T>(bool includeInactive = false)
        where T : class => RootList.ToArray().SelectMany(root => root.GetComponentsInChildren<T>(includeInactive));

    /// <summary>The first component of a class or interface, or null.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        T? found = null;
        for (var i = 0; found is null && i < RootList.Count; i++)
            found = RootList[i].GetComponentInChildren<T>(includeInactive);
        return found;
    }
}
