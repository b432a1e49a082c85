using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>Something that reacts to the pointer, can have the keyboard, and shows both.</summary>
public class Selectable : UiComponent,
    IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler, ISelectHandler, IDeselectHandler
{
    /// <summary>The control's own switch.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Also asks the groups above.</summary>
    public bool CanInteract => IsInteractable;

    /// <summary>Whose colour and sprite show the state; the first graphic on the object when none is set.</summary>
    public Graphic? TargetGraphic { get; set; }

    /// <summary>What moves and grows with the state; the target graphic's object when none is set.</summary>
    public RectTransform? MovingPart { get; set; }

    public ControlLook Look { get; set; } = ControlLook.Plain;

    /// <summary>Tab passes the control by when off.</summary>
    public bool IsTabStop { get; set; } = true;

    public ControlState State { get; private set; }

    public virtual void OnPointerEnter(PointerEvent pointer) { }

    public virtual void OnPointerExit(PointerEvent pointer) { }

    public virtual void OnPointerDown(PointerEvent pointer) { }

    public virtual void OnPointerUp(PointerEvent pointer) { }

    public virtual void OnSelected() { }

    public virtual void OnDeselected() { }

    /// <summary>Gives this control the keyboard.</summary>
    public void Select() { }
}
