namespace Engine.Objects;

/// <summary>
/// A node of a scene, with a name, a transform, children and components. Nothing in it runs until it is in a scene, so a tree can be
/// built and injected first.
/// </summary>
public sealed class SceneObject : IDestructible, INamedObject
{
    private readonly List<Component> components = [];
    private readonly List<SceneObject> children = [];
    private bool isActive = true;

    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent, isUi: false) { }

    private SceneObject(string name, SceneObject? parent, bool isUi)
    {
        Name = name;
        Transform = isUi ? new UI.RectTransform(this) : new Transform(this);
        if (parent is not null)
            SetParent(parent, keepWorldPlacement: false);
    }

    /// <summary>An object placed by anchors inside its parent's rectangle.</summary>
    public static SceneObject CreateUi(string name, SceneObject? parent = null) => new(name, parent, isUi: true);

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>The rectangle of a UI object.</summary>
    public UI.RectTransform Rect => Transform as UI.RectTransform ?? throw new InvalidOperationException($"'{Name}' is not a UI object.");

    public bool IsUi => Transform is UI.RectTransform;

    public Scene? Scene { get; private set; }

    public World World => Scene?.World ?? throw new InvalidOperationException($"'{Name}' does not stand in a scene.");

    public SceneObject? Parent { get; private set; }

    public SceneObject Root => Parent?.Root ?? this;

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The children as a list, which per-frame code can walk without allocating.</summary>
    internal List<SceneObject> ChildList => children;

    internal List<Component> ComponentList => components;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the object itself is active, regardless of its parents.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;

            isActive = value;
            RefreshActivity();
        }
    }

    public bool IsActiveInHierarchy => isActive && !IsDestroyed && (Parent?.IsActiveInHierarchy ?? Scene is { IsLoaded: true });

    /// <summary>The place among its siblings; later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
                return;

            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.NotifyTreeChanged();
        }
    }

    private List<SceneObject>? Siblings => Parent?.children ?? Scene?.RootList;

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    // Components

    public T AddComponent<T>()
        where T : Component, new() => AddComponent(new T());

    /// <param name="prepare">Receives the component in its place before it runs.</param>
    public T AddComponent<T>(T component, Action<T>? prepare = null)
        where T : Component
    {
        component.AttachTo(this);
        components.Add(component);
        prepare?.Invoke(component);
        NotifyTreeChanged();
        Scene?.World.Lifecycle.Refresh(component);
        return component;
    }

    public Component AddComponent(Type type, Action<Component>? prepare = null) =>
        AddComponent(
            (Component)(
                Activator.CreateInstance(type, nonPublic: true) ?? throw new InvalidOperationException($"{type.Name} cannot be created.")
            ),
            prepare
        );

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T match && !component.IsDestroyed)
                return match;
        }

        return null;
    }

    public T GetOrAddComponent<T>()
        where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    public IEnumerable<T> GetComponents<T>()
        where T : class => components.Where(c => !c.IsDestroyed).OfType<T>();

    /// <summary>Own components first, in component order, then each child's subtree in child order.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !isActive)
            yield break;

        foreach (var component in components.ToArray())
        {
            if (component is T match && !component.IsDestroyed)
                yield return match;
        }

        foreach (var child in children.ToArray())
        {
            foreach (var match in child.GetComponentsInChildren<T>(includeInactive))
                yield return match;
        }
    }

    /// <summary>The first result of <see cref="GetComponentsInChildren{T}"/>, found without allocating.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !isActive)
            return null;

        var found = GetComponent<T>();
        for (var i = 0; found is null && i < children.Count; i++)
            found = children[i].GetComponentInChildren<T>(includeInactive);
        return found;
    }

    /// <summary>Looks at this object, then at its parents upwards.</summary>
    public T? GetComponentInParent<T>()
        where T : class => GetComponent<T>() ?? Parent?.GetComponentInParent<T>();

    public SceneObject? FindChild(string name) => children.Find(child => child.Name == name);

    public SceneObject? FindDescendant(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDescendant(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Calls the named method on every component that has it; none having it is no error.</summary>
    /// <returns>Whether any component had it.</returns>
    public bool SendMessage(string method, object? argument = null) => NamedMessages.Send(this, method, argument);

    // Place in the tree

    public void SetParent(SceneObject? parent, bool keepWorldPlacement = true)
    {
        if (parent == Parent && parent is not null)
            return;
        if (parent is not null && parent.IsSameOrBelow(this))
            throw new InvalidOperationException($"'{Name}' cannot be put under itself.");

        var (position, rotation, scale) = keepWorldPlacement ? (Transform.Position, Transform.Rotation, Transform.LossyScale) : default;
        var oldScene = Scene;
        Siblings?.Remove(this);
        Parent?.NotifyTreeChanged();
        Parent = parent;
        var scene = parent is null ? oldScene : parent.Scene;
        (parent?.children ?? scene?.RootList)?.Add(this);
        (Transform as UI.RectTransform)?.OnParentChanged();
        if (keepWorldPlacement)
        {
            Transform.SetPositionAndRotation(position, rotation);
            Transform.SetLossyScale(scale);
        }

        EnterScene(scene);
        RefreshActivity();
    }

    /// <summary>Copies the tree with all its component settings; references inside the copy point to the copy.</summary>
    public SceneObject Copy(SceneObject? parent = null) => ObjectCopier.Copy(this, parent);

    /// <summary>Destroys the object and its subtree at the end of the frame.</summary>
    public void Destroy()
    {
        if (Scene is { } scene)
            scene.World.Lifecycle.DestroyLater(this);
        else
            DestroyNow();
    }

    /// <summary>Deactivates the object and destroys it, so that it leaves its layout at once and not at the end of the frame.</summary>
    public void Discard()
    {
        IsActive = false;
        Destroy();
    }

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;

        // Deactivate the whole tree first, so that no child mistakes the tree's destruction for its own.
        IsActive = false;
        foreach (var child in children.ToArray())
            child.DestroyNow();
        foreach (var component in components.ToArray())
            DestroyComponentNow(component);

        IsDestroyed = true;
        Siblings?.Remove(this);
        Parent?.NotifyTreeChanged();
        Parent = null;
        Scene = null;
    }

    public override string ToString() => IsDestroyed ? $"{Name} (destroyed)" : Name;

    internal void DestroyComponent(Component component)
    {
        if (Scene is { } scene)
            scene.World.Lifecycle.DestroyLater(component);
        else
            DestroyComponentNow(component);
    }

    internal void DestroyComponentNow(Component component)
    {
        if (component.IsDestroyed)
            return;

        Scene?.World.Lifecycle.Retire(component);
        component.MarkDestroyed();
        components.Remove(component);
        if (component is IDisposable)
            Lifecycle.Guard(component, static c => ((IDisposable)c).Dispose());
        NotifyTreeChanged();
    }

    internal void ComponentSwitched(Component component) => Scene?.World.Lifecycle.Refresh(component);

    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene)
            return;

        Scene = scene;
        foreach (var child in children)
            child.EnterScene(scene);
    }

    /// <summary>Enables or disables the components of the subtree to match its active state.</summary>
    internal void RefreshActivity()
    {
        if (Scene is { } scene)
            scene.World.Lifecycle.Refresh(this);
        Parent?.NotifyTreeChanged();
    }

    /// <summary>Tells the ancestors that their drawing order and layout are out of date.</summary>
    internal void NotifyTreeChanged()
    {
        (Transform as UI.RectTransform)?.MarkTreeChanged();
        Parent?.NotifyTreeChanged();
    }

    private bool IsSameOrBelow(SceneObject other) => this == other || (Parent?.IsSameOrBelow(other) ?? false);
}
