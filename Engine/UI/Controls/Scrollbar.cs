/*
 * Turns presses and drags on a track into a value from 0 to 1, and shows it by anchoring the
 * handle between two shares of the track. A press first fixes where the handle is held; Follow
 * then converts the pointer's place into a value, whose setter redraws the handle and raises
 * Changed. ScrollView sets size and value silently, so showing its position does not scroll it
 * again.
 */
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Shows and moves a part of something longer.</summary>
public sealed class Scrollbar : Selectable, IPotentialDragHandler, IDragHandler
{
    [Serialized]
    private float value;

    private float grabOffset;

    [Serialized]
    public UiEvent<float> Changed { get; } = new();

    public Direction Direction { get; set; }

    /// <summary>The handle, sized to the visible share; its parent is the track.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Where the shown part stands, 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            // Compares after clamping, so dragging on past an end raises nothing.
            if (this.value == Math.Clamp(value, 0f, 1f))
                return;

            SetSilently(value);
            Changed.Invoke(this.value);
        }
    }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float Size
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            ShowValue();
        }
    } = 0.2f;

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(float newValue)
    {
        value = Math.Clamp(newValue, 0f, 1f);
        ShowValue();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        var place = ShareAt(pointer) - HandleStart;
        // On the handle, the grabbed spot stays under the pointer; beside it, half the size
        // centres the handle there. With size 0.2 and value 0.5 the handle covers 0.4 to 0.6, so a
        // press at 0.45 gives 0.05.
        grabOffset = place >= 0f && place <= Size ? place : Size / 2f;
        Follow(pointer);
    }

    public void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    private float HandleStart => value * (1f - Size);

    private float ShareAt(PointerEvent pointer)
    {
        var way = Handle?.ParentRect ?? Rect;
        return way.TryFindPoint(pointer.Position, pointer.PressCamera, out var point) ? Direction.ShareAt(way, point) : HandleStart;
    }

    private void Follow(PointerEvent pointer)
    {
        // A handle that fills the track has no way to travel, and the division would be by zero.
        if (CanInteract && Size < 1f)
            Value = (ShareAt(pointer) - grabOffset) / (1f - Size);
    }

    private void ShowValue()
    {
        if (Handle is { } handle)
            Direction.Span(handle, HandleStart, HandleStart + Size);
    }
}
