/*
 * Holds a number within a range and keeps a fill and a handle anchored at its share of that range.
 * Presses and drags arrive through Follow as a share of the track, arrow keys as steps; both go
 * through Value to Set, which clamps, rounds, redraws and raises Changed only for a new number.
 * Changing the range or WholeNumbers runs the same Set, but silently.
 */
using Engine.UI.Events;
using Engine.UI.Layout;

namespace Engine.UI.Controls;

/// <summary>Chooses a number by dragging a handle or pressing on the track.</summary>
public sealed class Slider : Selectable, IPotentialDragHandler, IDragHandler, IMoveHandler
{
    /// <summary>Arrow keys go from one end to the other in this many steps.</summary>
    private const float KeySteps = 10f;

    [Serialized]
    private float value;

    private Vector2 grabOffset;

    [Serialized]
    public UiEvent<float> Changed { get; } = new();

    public float MinValue
    {
        get;
        set => SetRange(ref field, value);
    }

    public float MaxValue
    {
        get;
        set => SetRange(ref field, value);
    } = 1f;

    public bool WholeNumbers
    {
        get;
        set => SetRange(ref field, value);
    }

    public Direction Direction { get; set; }

    /// <summary>Grows with the value by its anchors.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>The handle, moved by its anchors; its parent is the track.</summary>
    public RectTransform? Handle { get; set; }

    public float Value
    {
        get => value;
        set => Set(value, tellsListeners: true);
    }

    /// <summary>The value between 0 and 1.</summary>
    public float NormalizedValue
    {
        // An empty or reversed range gives 0 instead of dividing by zero or a negative length.
        get => MaxValue > MinValue ? Math.Clamp((value - MinValue) / (MaxValue - MinValue), 0f, 1f) : 0f;
        set => Value = float.Lerp(MinValue, MaxValue, Math.Clamp(value, 0f, 1f));
    }

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(float newValue) => Set(newValue, tellsListeners: false);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        // The offset of an earlier grab would otherwise shift a press on the track.
        grabOffset = Vector2.Zero;

        // A handle that leans reaches over its rectangle.
        if (
            Handle is { } handle
            && handle.TryFindPoint(pointer.Position, pointer.PressCamera, out var point)
            && (pointer.PressedOn == handle.SceneObject || handle.Rect.Contains(point))
        )
            grabOffset = point - handle.Rect.Center;
        else
            Follow(pointer);
    }

    public void OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnMove(Vector2 direction)
    {
        // Whole numbers need a full step: in a range of 0 to 3, a tenth is 0.3 and would be
        // rounded away.
        var step = WholeNumbers ? 1f : (MaxValue - MinValue) / KeySteps;
        // Turn(1) is 0 for the two reversed directions, which flips the sign: with RightToLeft,
        // the right arrow lowers the value.
        var way = direction.Along(Direction.Axis()) * (Direction.Turn(1f) > 0f ? 1f : -1f);
        if (CanInteract && way != 0f)
            Value += way * step;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    private void Follow(PointerEvent pointer)
    {
        // Measures along the parent in which the handle or fill is anchored, so that the share
        // read matches the share shown.
        var way = Handle?.ParentRect ?? Fill?.ParentRect ?? Rect;
        if (CanInteract && way.TryFindPoint(pointer.Position, pointer.PressCamera, out var point))
            NormalizedValue = Direction.ShareAt(way, point - grabOffset);
    }

    private void Set(float newValue, bool tellsListeners)
    {
        // Math.Clamp throws when the lower limit exceeds the upper one, which happens while a new
        // range is set one end at a time. MinValue 5 with MaxValue still 1 gives 5.
        newValue = Math.Clamp(newValue, MinValue, Math.Max(MinValue, MaxValue));
        if (WholeNumbers)
            newValue = MathF.Round(newValue);
        if (value == newValue)
            return;

        value = newValue;
        ShowValue();
        if (tellsListeners)
            Changed.Invoke(value);
    }

    private void SetRange<T>(ref T setting, T newSetting)
    {
        setting = newSetting;
        Set(value, tellsListeners: false);
        // Set returns early when the number stays the same, yet its share may have changed: value
        // 1 moves from share 1 to 0.25 when MaxValue goes from 1 to 4.
        ShowValue();
    }

    private void ShowValue()
    {
        if (Fill is { } fill)
            Direction.Span(fill, 0f, NormalizedValue);
        // Equal anchors move the handle without stretching it.
        if (Handle is { } handle)
            Direction.Span(handle, NormalizedValue, NormalizedValue);
    }
}
