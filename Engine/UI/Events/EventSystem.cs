using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace Engine.UI.Events;

/// <param name="Object">Whose graphic the pointer meets.</param>
public readonly record struct UiHit(SceneObject Object, Graphic Graphic, Canvas Canvas);

/// <summary>Turns pointers and keys into events of the UI, and knows which object has the keyboard.</summary>
public sealed class EventSystem
{
    /// <summary>How long a press must stay in place to count as held.</summary>
    public const double HoldSeconds = 0.5;

    private readonly World world;
    private readonly List<PointerTracker> pointers = [];
    private readonly List<UiHit> hits = [];
    private bool isEnabled = true;

    internal EventSystem(World world) => this.world = world;

    /// <summary>When off, no event reaches the UI, and presses end without a click.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            isEnabled = value;
            if (!value)
                LetGo();
        }
    }

    /// <summary>The object that gets the keys.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>The field that takes typed text, in window pixels; null while there is none.</summary>
    public Rect? TypingArea =>
        Selected?.GetComponent<TextInput>() is { IsFocused: true, IsReadOnly: false } input
            ? input.Rect.Rect.Transformed(input.Rect.LocalToWorld.Flat())
            : null;

    /// <summary>True while the player moves between controls with the keyboard: the selected one shows a frame then.</summary>
    public bool IsFocusVisible { get; private set; }

    /// <summary>The nearest object, from here upwards, that handles a kind of event.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? from)
        where T : class
    {
        for (var place = from; place is not null; place = place.Parent)
        {
            foreach (var component in place.ComponentList)
            {
                if (component is T && component.IsActiveAndEnabled)
                    return place;
            }
        }

        return null;
    }

    /// <summary>Gives an object the keyboard, or takes it from everyone.</summary>
    public void Select(SceneObject? next)
    {
        if (Selected == next)
            return;

        var before = Selected;
        Selected = next;
        Send<IDeselectHandler, EventSystem>(before, this, static (handler, _) => handler.OnDeselected());
        if (Selected == next)
            Send<ISelectHandler, EventSystem>(next, this, static (handler, _) => handler.OnSelected());
    }

    /// <summary>Finds all that a pointer meets at a point of the window, from the front to the back.</summary>
    public void FindHits(Vector2 screenPoint, List<UiHit> into)
    {
        into.Clear();
        var canvases = world.Ui.FindRootsFromFront();
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Content.FindHits(screenPoint, into);
    }

    /// <summary>What a pointer meets first at a point of the window.</summary>
    public UiHit? FindFirstHit(Vector2 screenPoint)
    {
        FindHits(screenPoint, hits);
        return hits.Count > 0 ? hits[0] : null;
    }

    /// <summary>Calls every component of an object that handles an event. One that fails does not stop the others.</summary>
    internal static void Send<T, TArgument>(SceneObject? receiver, TArgument argument, Action<T, TArgument> call)
        where T : class
    {
        if (receiver is null)
            return;

        var components = receiver.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T handler || !components[i].IsActiveAndEnabled)
                continue;

            try
            {
                call(handler, argument);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, components[i]);
            }
        }
    }

    internal void Follow(in TouchState touch)
    {
        if (isEnabled)
            FindTracker(touch.Id).Follow(touch);
    }

    internal void Scroll(Vector2 steps)
    {
        if (isEnabled && pointers.Count > 0)
            pointers[0].Scroll(steps);
    }

    internal void Type(TypedText typed)
    {
        if (isEnabled)
            GiveToField(typed);
    }

    /// <returns>Whether nobody else may use the key.</returns>
    internal bool Press(KeyPress press)
    {
        if (!isEnabled)
            return false;

        if (press is { Key: Key.Tab, IsRepeat: false })
        {
            MoveFocus(isBackwards: world.Devices.IsHeld(Key.LeftShift) || world.Devices.IsHeld(Key.RightShift));
            return true;
        }

        if (GiveToField(press))
            return true;

        if (DirectionOf(press.Key) is var arrow && arrow != Vector2.Zero)
            Send<IMoveHandler, Vector2>(Selected, arrow, static (handler, direction) => handler.OnMove(direction));

        // A clicked button shows no focus frame, so Space must not press it again.
        if (IsFocusVisible && press is { Key: Key.Enter or Key.Space, IsRepeat: false })
            Send<ISubmitHandler, EventSystem>(Selected, this, static (handler, _) => handler.OnSubmit());
        return false;
    }

    /// <summary>Once a frame, after its input.</summary>
    internal void PassFrame()
    {
        if (!isEnabled)
            return;

        for (var i = pointers.Count - 1; i >= 0 && isEnabled; i--)
        {
            var pointer = pointers[i];
            if (world.Devices.FindTouch(pointer.Event.PointerId) is not null)
            {
                pointer.PassFrame();
                continue;
            }

            pointers.RemoveAt(i);
            pointer.Leave();
        }
    }

    /// <summary>Clears the keyboard focus when something else is pressed.</summary>
    internal void OnPressed(SceneObject? target)
    {
        IsFocusVisible = false;
        if (FindHandler<ISelectHandler>(target) != Selected)
            Select(null);
    }

    private PointerTracker FindTracker(int id)
    {
        foreach (var pointer in pointers)
        {
            if (pointer.Event.PointerId == id)
                return pointer;
        }

        var tracker = new PointerTracker(id, world);
        pointers.Add(tracker);
        return tracker;
    }

    private void LetGo()
    {
        foreach (var pointer in pointers.ToArray())
            pointer.Leave();
    }

    private bool GiveToField(InputEvent typed)
    {
        if (Selected is not { IsActiveInHierarchy: true })
            return false;

        var isUsed = false;
        Send<IKeyboardHandler, InputEvent>(
            FindHandler<IKeyboardHandler>(Selected),
            typed,
            (handler, typed) => isUsed |= handler.OnKeyboard(typed)
        );
        return isUsed;
    }

    private static Vector2 DirectionOf(Key key) =>
        key switch
        {
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            Key.Down => -Vector2.UnitY,
            Key.Up => Vector2.UnitY,
            _ => Vector2.Zero,
        };

    /// <summary>Moves the focus to the next control that the pointer could reach, wrapping around at the end.</summary>
    private void MoveFocus(bool isBackwards)
    {
        var controls = world
            .Ui.FindRootsFromFront()
            .ToArray()
            .SelectMany(canvas => canvas.SceneObject.GetComponentsInChildren<Selectable>())
            .Where(control => control.IsTabStop && control.IsActiveAndEnabled && control.CanInteract)
            .ToList();
        if (isBackwards)
            controls.Reverse();

        var start = controls.FindIndex(control => control.SceneObject == Selected) + 1;
        var next = controls.Skip(start).Concat(controls.Take(start)).FirstOrDefault(IsReachable);
        if (next is null)
            return;

        IsFocusVisible = true;
        Select(next.SceneObject);
    }

    private bool IsReachable(Selectable control)
    {
        var center = control.Transform.TransformPoint(new Vector3(control.Rect.Rect.Center, 0f));
        return FindFirstHit(new Vector2(center.X, center.Y)) is { } hit && hit.Object.GetComponentInParent<Selectable>() == control;
    }
}
