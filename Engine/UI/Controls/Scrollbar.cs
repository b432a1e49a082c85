using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Shows and moves a part of something longer.</summary>
public sealed class Scrollbar : Selectable, IDragHandler
{
    [Serialized]
    public UiEvent<float> Changed { get; } = new();

    public Direction Direction { get; set; }

    public RectTransform? Handle { get; set; }

    /// <summary>Where the shown part stands, 0 to 1.</summary>
    public float Value { get; set; }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float Size { get; set; } = 0.2f;

    public void OnDrag(PointerEvent pointer) { }
}
