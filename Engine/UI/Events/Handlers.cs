namespace Engine.UI.Events;

// A component takes a kind of event by implementing its interface. Each event goes to the nearest object that handles its
// kind, from the one under the pointer upwards, and no further.

public interface IPointerEnterHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExitHandler
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Receives the release of a press that it took, wherever the pointer is.</summary>
public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Receives a press and release on the same object without a drag in between.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Receives a press that has stayed in place for <see cref="EventSystem.HoldSeconds"/>, once.</summary>
public interface IPointerHoldHandler
{
    void OnPointerHold(PointerEvent pointer);
}

/// <summary>The press began on something that may be dragged; nothing has moved yet.</summary>
public interface IPotentialDragHandler
{
    void OnPotentialDrag(PointerEvent pointer);
}

public interface IBeginDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
}

public interface IDragHandler
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDragHandler
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Receives a drop, before the dragged object's end of drag.</summary>
public interface IDropHandler
{
    void OnDrop(PointerEvent pointer);
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}

public interface ISelectHandler
{
    void OnSelected();
}

public interface IDeselectHandler
{
    void OnDeselected();
}

/// <summary>Enter or Space on the selected object.</summary>
public interface ISubmitHandler
{
    void OnSubmit();
}

/// <summary>An arrow key on the selected object.</summary>
public interface IMoveHandler
{
    void OnMove(Vector2 direction);
}

/// <summary>
/// Gets each <see cref="Input.KeyPress"/> and <see cref="Input.TypedText"/> while it or something in it is selected; answers whether nobody
/// else may use it.
/// </summary>
public interface IKeyboardHandler
{
    bool OnKeyboard(Input.InputEvent typed);
}
