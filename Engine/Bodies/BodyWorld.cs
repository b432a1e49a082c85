/*
 * Keeps the enabled bodies and boxes and takes the bodies through each fixed step. BeginStep comes
 * first, then the fixed updates, then Move, which moves the bodies before it looks for trigger
 * entries. Show places the objects between the last two steps.
 */
namespace Engine.Bodies;

/// <summary>Steps all bodies and detects when one enters a trigger.</summary>
public sealed class BodyWorld
{
    private readonly World world;
    private readonly List<Body> bodies = [];
    private readonly List<BoxCollider> boxes = [];
    private readonly HashSet<(Body Body, BoxCollider Trigger)> inside = [];

    internal BodyWorld(World world) => this.world = world;

    /// <summary>True from before the fixed updates until the bodies have moved.</summary>
    internal bool IsStepping { get; private set; }

    internal void Add(Body body)
    {
        bodies.Add(body);
        // A box may have been enabled before a body above it, so the owners are looked up again.
        foreach (var box in boxes)
            box.FindOwner();
    }

    internal void Remove(Body body)
    {
        bodies.Remove(body);
        // Without the old pairs, a body that is enabled again inside a trigger counts as entering.
        inside.RemoveWhere(pair => pair.Body == body);
    }

    internal void Add(BoxCollider box) => boxes.Add(box);

    internal void Remove(BoxCollider box)
    {
        boxes.Remove(box);
        inside.RemoveWhere(pair => pair.Trigger == box);
    }

    /// <summary>The upright box around all boxes of a body; empty where it has none.</summary>
    internal Bounds MeasureShape(Body body)
    {
        var bounds = Bounds.Empty;
        foreach (var box in boxes)
        {
            if (box.Owner == body && !box.IsTrigger)
                bounds = bounds.With(box.WorldBounds);
        }

        return bounds;
    }

    internal void BeginStep()
    {
        foreach (var body in bodies)
            body.BeginStep();
        // Set after the loop, because Body.Current must still take transform changes from before
        // the step as teleports.
        IsStepping = true;
    }

    internal void Move()
    {
        foreach (var body in bodies)
            body.Move((float)world.Clock.FixedDeltaTime);
        // Cleared before the listeners run, so a pose they set is a teleport too.
        IsStepping = false;
        CheckTriggers();
    }

    internal void Show()
    {
        foreach (var body in bodies)
            body.ShowBetween(world.Clock.FixedStepFraction);
    }

    private void CheckTriggers()
    {
        // Iterate by index: a listener may add or remove colliders and bodies.
        for (var b = 0; b < bodies.Count; b++)
        {
            var body = bodies[b];
            var bounds = body.WorldBounds;
            for (var t = 0; t < boxes.Count && body.IsActiveAndEnabled; t++)
            {
                var trigger = boxes[t];
                if (!trigger.IsTrigger || trigger.Owner == body)
                    continue;

                // A pair stays in the set while the overlap lasts and Add then returns false, so
                // listeners are told once; leaving removes it, and the next overlap counts again.
                if (!trigger.WorldBounds.Intersects(bounds))
                    inside.Remove((body, trigger));
                else if (inside.Add((body, trigger)))
                    Tell(trigger, body);
            }
        }
    }

    private static void Tell(BoxCollider trigger, Body body)
    {
        foreach (var component in body.SceneObject.Components.Concat(trigger.SceneObject.Components).ToArray())
        {
            if (component is ITriggerListener)
                Lifecycle.Guard(component, told => ((ITriggerListener)told).OnTriggerEntered(trigger, body));
        }
    }
}
