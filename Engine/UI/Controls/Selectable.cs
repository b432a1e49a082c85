using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>A control that reacts to the pointer, can take keyboard focus, and shows both states.</summary>
public class Selectable
    : UiComponent,
        IPointerEnterHandler,
        IPointerExitHandler,
        IPointerDownHandler,
        IPointerUpHandler,
        ISelectHandler,
        IDeselectHandler
{
    private bool isHovered;
    private bool isPressed;
    private StateLook shown = new();
    private StateLook before = new();
    private float change = 1f;

    /// <summary>Whether the control itself is enabled, regardless of its groups.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>True when the control and all groups above it are interactable.</summary>
    public bool CanInteract => IsInteractable && CanvasGroup.AllowsInteraction(SceneObject);

    /// <summary>Whose colour and sprite show the state; the first graphic on the object when none is set.</summary>
    public Graphic? TargetGraphic { get; set; }

    /// <summary>
    /// The part that moves and scales with the state. It must not be the hit target, or it would slip from under the pointer.
    /// </summary>
    public RectTransform? MovingPart { get; set; }

    public ControlLook Look
    {
        get;
        set
        {
            field = value;
            if (IsAttached && IsActiveAndEnabled)
                Show(State, atOnce: true);
        }
    } = ControlLook.Plain;

    /// <summary>When off, the Tab key skips the control.</summary>
    public bool IsTabStop { get; set; } = true;

    public ControlState State { get; private set; }

    public bool HasKeyboard => World.Ui.Events.Selected == SceneObject;

    /// <summary>Gives this control the keyboard.</summary>
    public void Select() => World.Ui.Events.Select(SceneObject);

    public virtual void OnPointerEnter(PointerEvent pointer) => isHovered = true;

    public virtual void OnPointerExit(PointerEvent pointer) => isHovered = false;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        isPressed = true;
        if (CanInteract)
            Select();
    }

    public virtual void OnPointerUp(PointerEvent pointer) => isPressed = false;

    public virtual void OnSelected() { }

    public virtual void OnDeselected() { }

    /// <summary>Whether having the keyboard changes the look.</summary>
    protected virtual bool ShowsSelection => World.Ui.Events.IsFocusVisible;

    protected internal override void OnEnabled() => Show(FindState(), atOnce: true);

    protected internal override void OnDisabled()
    {
        (isHovered, isPressed) = (false, false);
        if (HasKeyboard)
            World.Ui.Events.Select(null);
    }

    protected internal override void Update()
    {
        if (FindState() is var state && state != State)
            Show(state, atOnce: false);
        if (change >= 1f)
            return;

        change = Math.Min(1f, change + (World.Clock.UnscaledDeltaTime / Look.ChangeSeconds));
        ApplyLook();
    }

    private ControlState FindState()
    {
        if (!CanInteract)
            return ControlState.Disabled;
        if (isPressed && isHovered)
            return ControlState.Pressed;
        if (HasKeyboard && ShowsSelection)
            return ControlState.Selected;
        return isHovered ? ControlState.Hover : ControlState.Normal;
    }

    private void Show(ControlState state, bool atOnce)
    {
        before = StateLook.Between(before, shown, change);
        (State, shown) = (state, Look[state]);
        change = atOnce || Look.ChangeSeconds <= 0f ? 1f : 0f;
        ApplyLook();
    }

    private void ApplyLook()
    {
        var look = StateLook.Between(before, shown, change);
        if ((TargetGraphic ?? GetComponent<Graphic>()) is { } target)
        {
            target.Renderer.Tint = look.Tint;
            if (target is Image image && Look.ChangesSprite)
                image.OverrideSprite = shown.Sprite;
        }

        if (MovingPart is { } part)
            part.SetShownOffset(look.Offset, look.Scale);
    }
}
