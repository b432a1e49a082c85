using Engine.UI.Events;

namespace Engine.UI.Controls;

public enum Direction
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>Chooses a number by dragging a handle.</summary>
public sealed class Slider : Selectable, IDragHandler
{
    [Serialized]
    public UiEvent<float> Changed { get; } = new();

    public float MinValue { get; set; }

    public float MaxValue { get; set; } = 1f;

    public bool WholeNumbers { get; set; }

    public Direction Direction { get; set; }

    /// <summary>Grows with the value by its anchors.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>Moves with the value by its anchors.</summary>
    public RectTransform? Handle { get; set; }

    public float Value { get; set; }

    /// <summary>The value between 0 and 1.</summary>
    public float NormalizedValue { get; set; }

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(float value) => Value = value;

    public void OnDrag(PointerEvent pointer) { }
}
