using Engine.Input;

namespace Engine.UI.Events;

/// <summary>Follows one pointer and tells objects what it does with them.</summary>
internal sealed class PointerTracker(int id, World world)
{
    /// <summary>How far a press may stray, in pixels of a window 720 high, before it drags.</summary>
    private const float DragThreshold = 8f;

    private readonly List<SceneObject> hovered = [];
    private long pressFrame;
    private bool hasMoved;
    private bool wasHeld;

    public PointerEvent Event { get; } = new() { PointerId = id };

    private EventSystem Events => world.Ui.Events;

    public void Follow(in TouchState touch)
    {
        (Event.Delta, Event.Position) = (touch.Position - Event.Position, touch.Position);
        hasMoved = true;
        var hit = Look();
        if (touch.Began)
            Press(touch, hit);
        if (touch.IsPressed)
            Drag();
        else if (touch.Ended)
            Release(touch.IsCanceled);
    }

    /// <summary>Once a frame, after its input: the UI may have moved under a pointer that rests, and a press may have become a hold.</summary>
    public void PassFrame()
    {
        if (!hasMoved)
            Look();
        hasMoved = false;
        Hold();
    }

    public void Scroll(Vector2 steps)
    {
        Event.Scroll = steps;
        SendUp<IScrollHandler>(Event.Hovered, static (handler, pointer) => handler.OnScroll(pointer));
    }

    /// <summary>The finger has left the screen, or the UI may not be used for now.</summary>
    public void Leave()
    {
        if (Event.PressedOn is not null)
            Release(isCanceled: true);
        Event.Hovered = null;
        Hover(null);
    }

    private UiHit? Look()
    {
        var hit = Events.FindFirstHit(Event.Position);
        Event.Hovered = hit?.Object;
        Hover(hit?.Object);
        return hit;
    }

    /// <summary>An object counts as hovered while the pointer meets it or anything in it; the innermost stands first.</summary>
    private void Hover(SceneObject? target)
    {
        while (hovered.Count > 0 && !IsSameOrAbove(hovered[0], target))
        {
            var left = hovered[0];
            hovered.RemoveAt(0);
            Send<IPointerExitHandler>(left, static (handler, pointer) => handler.OnPointerExit(pointer));
        }

        var (known, entered) = (hovered.Count > 0 ? hovered[0] : null, 0);
        for (var place = target; place != known && place is not null; place = place.Parent)
            hovered.Insert(entered++, place);
        for (var i = 0; i < entered && i < hovered.Count; i++)
            Send<IPointerEnterHandler>(hovered[i], static (handler, pointer) => handler.OnPointerEnter(pointer));
    }

    /// <summary>Gives the event to the nearest object, from here upwards, that handles its kind.</summary>
    private void SendUp<T>(SceneObject? from, Action<T, PointerEvent> call)
        where T : class => Send(EventSystem.FindHandler<T>(from), call);

    private void Send<T>(SceneObject? receiver, Action<T, PointerEvent> call)
        where T : class => EventSystem.Send(receiver, Event, call);

    private void Press(in TouchState touch, UiHit? hit)
    {
        var target = hit?.Object;
        Event.PressPosition = touch.Position;
        Event.PressTime = world.Clock.UnscaledTime;
        pressFrame = world.Clock.FrameCount;
        Event.PressCamera = hit?.Canvas.Mode == CanvasMode.World ? hit.Value.Canvas.Camera : null;
        Event.ClickCount = touch.TapCount;
        (Event.PressedOn, Event.IsDragging, Event.UsesDragThreshold, wasHeld) = (target, false, true, false);

        Events.OnPressed(target);
        Event.ClickHandler = EventSystem.FindHandler<IPointerClickHandler>(target);
        Event.PressHandler = EventSystem.FindHandler<IPointerDownHandler>(target) ?? Event.ClickHandler;
        Event.DragHandler = EventSystem.FindHandler<IDragHandler>(target);
        Send<IPointerDownHandler>(Event.PressHandler, static (handler, pointer) => handler.OnPointerDown(pointer));
        Send<IPotentialDragHandler>(Event.DragHandler, static (handler, pointer) => handler.OnPotentialDrag(pointer));
    }

    private void Drag()
    {
        if (!Event.IsDragging && Event.DragHandler is not null && HasMovedFarEnough())
            BeginDrag();
        if (Event.IsDragging && Event.Delta != Vector2.Zero)
            Send<IDragHandler>(Event.DragHandler, static (handler, pointer) => handler.OnDrag(pointer));

        // A drag that has left its control and comes back to it was no click.
        if (Event.IsDragging && Event.ClickHandler != FindClickHandlerUnderPointer())
            Event.ClickHandler = null;
    }

    private void Hold()
    {
        if (wasHeld || Event.IsDragging || world.Clock.UnscaledTime - Event.PressTime < EventSystem.HoldSeconds)
            return;

        wasHeld = true;
        SendUp<IPointerHoldHandler>(Event.PressedOn, static (handler, pointer) => handler.OnPointerHold(pointer));
    }

    private bool HasMovedFarEnough()
    {
        var way = Vector2.Distance(Event.Position, Event.PressPosition);
        return Event.UsesDragThreshold ? way > DragThreshold * world.Platform.Screen.Height / 720f : way > 0f;
    }

    private void BeginDrag()
    {
        Send<IBeginDragHandler>(Event.DragHandler, static (handler, pointer) => handler.OnBeginDrag(pointer));
        if (Event.DragHandler is null)
            return;

        // A list that begins to scroll takes press and click away from the button under the finger. A card that is itself
        // dragged keeps them: the hand of a player who only clicks may slip.
        Event.IsDragging = true;
        if (Event.PressHandler != Event.DragHandler)
            LiftPress();
        if (Event.ClickHandler != Event.DragHandler)
            Event.ClickHandler = null;
    }

    /// <summary>Up, click, drop and end of the drag, in this order and within one frame.</summary>
    private void Release(bool isCanceled)
    {
        LiftPress();

        // Within one frame nobody aims anew: a hand that presses while it still moves means what it has pressed.
        if (!isCanceled && (pressFrame == world.Clock.FrameCount || Event.ClickHandler == FindClickHandlerUnderPointer()))
            Send<IPointerClickHandler>(Event.ClickHandler, static (handler, pointer) => handler.OnPointerClick(pointer));

        if (Event.IsDragging)
        {
            if (!isCanceled)
                SendUp<IDropHandler>(Event.Hovered, static (handler, pointer) => handler.OnDrop(pointer));
            Send<IEndDragHandler>(Event.DragHandler, static (handler, pointer) => handler.OnEndDrag(pointer));
        }

        (Event.PressedOn, Event.ClickHandler, Event.DragHandler, Event.IsDragging) = (null, null, null, false);
    }

    private SceneObject? FindClickHandlerUnderPointer() => EventSystem.FindHandler<IPointerClickHandler>(Event.Hovered);

    private void LiftPress()
    {
        var handler = Event.PressHandler;
        Event.PressHandler = null;
        Send<IPointerUpHandler>(handler, static (handler, pointer) => handler.OnPointerUp(pointer));
    }

    private static bool IsSameOrAbove(SceneObject place, SceneObject? target)
    {
        for (; target is not null; target = target.Parent)
        {
            if (target == place)
                return true;
        }

        return false;
    }
}
