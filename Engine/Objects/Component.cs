using System.Collections;

namespace Engine.Objects;

/// <summary>
/// A behaviour attached to a scene object. Callbacks run in this order: created (once, when its object is first active in a scene),
/// enabled, start (before the first update), the per-frame updates, disabled, destroyed. An exception in one is logged and stops
/// nothing else. A component that implements <see cref="IDisposable"/> is disposed when it is destroyed, even if it never was in a scene.
/// </summary>
public abstract class Component : IDestructible, INamedObject
{
    private SceneObject? sceneObject;
    private bool isEnabled = true;

    /// <summary>The object that this component is part of.</summary>
    public SceneObject SceneObject =>
        sceneObject ?? throw new InvalidOperationException($"{GetType().Name} is not part of a scene object yet.");

    public Transform Transform => SceneObject.Transform;

    /// <summary>The world that runs this component; there is one once its object stands in a scene.</summary>
    public World World => SceneObject.World;

    public FrameClock Clock => World.Clock;

    public string Name => SceneObject.Name;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the component is enabled. It runs only while its object is active, too.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;

            isEnabled = value;
            sceneObject?.ComponentSwitched(this);
        }
    }

    public bool IsActiveAndEnabled => isEnabled && !IsDestroyed && sceneObject is { IsActiveInHierarchy: true };

    /// <summary>False until the component has been added to an object.</summary>
    public bool IsAttached => sceneObject is not null;

    internal ComponentLife Life { get; } = new();

    public T? GetComponent<T>()
        where T : class => SceneObject.GetComponent<T>();

    /// <summary>
    /// Starts a routine, which runs to its first wait at once. It ends when this component is destroyed or its object deactivated.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(this, steps);

    /// <summary>Ends all routines of this component. A routine that calls this finishes its current step.</summary>
    public void StopAllRoutines() => sceneObject?.Scene?.World.Routines.StopAll(this);

    /// <summary>Destroys the component at the end of the frame.</summary>
    public void Destroy() => SceneObject.DestroyComponent(this);

    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    protected internal virtual void Start() { }

    protected internal virtual void FixedUpdate() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    /// <summary>Draws developer windows; called several times a frame.</summary>
    protected internal virtual void OnGui(Gui.ImmediateGui gui) { }

    protected internal virtual void OnDisabled() { }

    /// <summary>
    /// Also called for a component that was never active and so was neither created nor started: others may have called it already,
    /// and made it subscribe to something that outlives it.
    /// </summary>
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnPaused(bool isPaused) { }

    protected internal virtual void OnFocusChanged(bool hasFocus) { }

    protected internal virtual void OnQuit() { }

    internal void AttachTo(SceneObject owner) => sceneObject = owner;

    internal void MarkDestroyed() => IsDestroyed = true;
}
