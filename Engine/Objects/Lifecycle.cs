/*
 * Moves components between created, running and stopped, and calls their callbacks as it does so.
 * Refresh compares the state a component should have with the flags in its Life; Run and Stop then
 * keep the call lists, the GUI and the routines in step with those flags. Each of the three update
 * methods first drains the starting list and then walks its own list, so Start comes before a
 * component's first update. Destruction is only queued by DestroyLater and happens in
 * CarryOutDestruction. Callbacks run through Guard, so a failing one is logged and the walk goes
 * on.
 */
namespace Engine.Objects;

/// <summary>Calls the callbacks of all components in their order and carries out destruction at the end of the frame.</summary>
internal sealed class Lifecycle(World world)
{
    private readonly CallList starting = new();
    private readonly CallList updating = new();
    private readonly CallList lateUpdating = new();
    private readonly CallList fixedUpdating = new();
    private readonly List<IDestructible> doomed = [];
    /// <summary>
    /// Holds the same things as the list: the list keeps the order of destruction, the set turns
    /// away a second request.
    /// </summary>
    private readonly HashSet<IDestructible> doomedSet = [];

    /// <summary>
    /// Runs the callbacks for a change of a subtree's active state: first all components are created, then all are enabled.
    /// </summary>
    public void Refresh(SceneObject root)
    {
        // The components are collected before any callback runs, so a callback that adds children
        // or components does not disturb the two loops.
        var components = Collect(root, []);
        foreach (var component in components)
            CreateIfActive(component);
        foreach (var component in components)
            Switch(component);
    }

    public void Refresh(Component component)
    {
        CreateIfActive(component);
        Switch(component);
    }

    public void DestroyLater(IDestructible thing)
    {
        if (doomedSet.Add(thing))
            doomed.Add(thing);
    }

    /// <summary>The last callbacks of a component that is being destroyed.</summary>
    public void Retire(Component component)
    {
        if (component.Life.IsRunning)
            Stop(component);
        // Stop ends routines only when the object is inactive, so a component destroyed on an
        // active object needs this call.
        world.Routines.StopAll(component);
        Guard(component, static c => c.OnDestroyed());
    }

    public void FixedUpdate()
    {
        StartNew();
        fixedUpdating.Call(static c => c.FixedUpdate());
    }

    public void Update()
    {
        StartNew();
        updating.Call(static c => c.Update());
    }

    public void LateUpdate()
    {
        // Components added during the frame start before it is drawn, so that none is seen half set up.
        StartNew();
        lateUpdating.Call(static c => c.LateUpdate());
    }

    public void CarryOutDestruction()
    {
        // Destroying one object may mark another for destruction in the same frame.
        for (var i = 0; i < doomed.Count; i++)
        {
            // DestroyNow takes a whole object. A component queued by itself may have been
            // destroyed already in an earlier step, hence the check of IsDestroyed.
            if (doomed[i] is SceneObject sceneObject)
                sceneObject.DestroyNow();
            else if (doomed[i] is Component { IsDestroyed: false } component)
                component.SceneObject.DestroyComponentNow(component);
        }

        // Both are emptied only after the walk, so a thing requested again during it is not queued
        // twice.
        doomed.Clear();
        doomedSet.Clear();
    }

    public void Broadcast(Action<Component> callback)
    {
        foreach (var component in world.Scenes.FindAll<Component>())
        {
            if (component.Life.IsCreated)
                Guard(component, callback);
        }
    }

    internal static void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure, component);
        }
    }

    private static List<Component> Collect(SceneObject root, List<Component> into)
    {
        into.AddRange(root.Components);
        foreach (var child in root.Children)
            Collect(child, into);
        return into;
    }

    private static void CreateIfActive(Component component)
    {
        // IsEnabled is not asked here: a disabled component on an active object is created, but
        // Switch does not run it.
        if (component.Life.IsCreated || component.IsDestroyed || !component.SceneObject.IsActiveInHierarchy)
            return;

        // Set before the call, so a callback that leads back here does not create the component
        // twice, and a failing OnCreated is not repeated.
        component.Life.IsCreated = true;
        Guard(component, static c => c.OnCreated());
    }

    private void Switch(Component component)
    {
        // Acts only on a difference between wanted and actual state, so refreshing twice calls
        // nothing twice.
        var shouldRun = component.Life.IsCreated && component.IsActiveAndEnabled;
        if (shouldRun == component.Life.IsRunning)
            return;

        if (shouldRun)
            Run(component);
        else
            Stop(component);
    }

    private void Run(Component component)
    {
        // Changed before OnEnabled, so that a callback which switches the component again is
        // compared with the new state.
        component.Life.IsRunning = true;
        // A component stopped before its Start leaves the list and joins it again here; one that
        // has started never does.
        if (!component.Life.HasStarted)
            starting.Add(component);

        var callbacks = FrameCallbacks.Of(component);
        if (callbacks.Update)
            updating.Add(component);
        if (callbacks.LateUpdate)
            lateUpdating.Add(component);
        if (callbacks.FixedUpdate)
            fixedUpdating.Add(component);
        if (callbacks.OnGui)
            world.Gui.Add(component);
        Guard(component, static c => c.OnEnabled());
    }

    private void Stop(Component component)
    {
        component.Life.IsRunning = false;
        starting.Remove(component);
        updating.Remove(component);
        lateUpdating.Remove(component);
        fixedUpdating.Remove(component);
        world.Gui.Remove(component);
        // Disabling only the component leaves its routines going; deactivating its object ends
        // them.
        if (!component.SceneObject.IsActiveInHierarchy)
            world.Routines.StopAll(component);
        Guard(component, static c => c.OnDisabled());
    }

    private void StartNew() =>
        starting.Drain(static c =>
        {
            c.Life.HasStarted = true;
            c.Start();
        });

    /// <summary>Components in the order of enabling; may change while it is being walked.</summary>
    private sealed class CallList
    {
        /// <summary>
        /// A removed entry becomes null instead of moving the others, so the indexes in places stay
        /// valid during a walk.
        /// </summary>
        private readonly List<Component?> entries = [];
        private readonly Dictionary<Component, int> places = [];
        private int holes;

        public void Add(Component component)
        {
            if (places.TryAdd(component, entries.Count))
                entries.Add(component);
        }

        public void Remove(Component component)
        {
            if (!places.Remove(component, out var place))
                return;

            entries[place] = null;
            holes++;
        }

        /// <summary>Calls the components that were listed when the walk began and have not been removed since.</summary>
        public void Call(Action<Component> callback)
        {
            // The count is fixed at the beginning. With A, B, C listed, if A removes B and adds D,
            // C is still called, D waits for the next walk, and the list closes to A, C, D.
            for (int i = 0, count = entries.Count; i < count; i++)
            {
                if (entries[i] is { } component)
                    Guard(component, callback);
            }

            CloseHoles();
        }

        /// <summary>Calls and removes every entry, those added meanwhile included.</summary>
        public void Drain(Action<Component> callback)
        {
            // Count is read anew each time, so a component enabled by another's Start is started
            // in the same pass.
            for (var i = 0; i < entries.Count; i++)
            {
                if (entries[i] is not { } component)
                    continue;

                // Taken out before the call, so each entry is started once even if its Start
                // fails.
                Remove(component);
                Guard(component, callback);
            }

            CloseHoles();
        }

        private void CloseHoles()
        {
            if (holes == 0)
                return;

            entries.RemoveAll(static entry => entry is null);
            holes = 0;
            // Entries behind a hole have moved forward, so their places are written again;
            // otherwise Remove would clear the wrong entry.
            for (var i = 0; i < entries.Count; i++)
                places[entries[i]!] = i;
        }
    }
}
