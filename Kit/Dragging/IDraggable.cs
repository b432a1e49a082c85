using Engine.UI;

namespace PDLX.Kit.Dragging;

/// <summary>An item that a <see cref="DraggableImage"/> on it or below it can carry to a drop target.</summary>
public interface IDraggable
{
    /// <summary>What is copied to follow the pointer.</summary>
    RectTransform DragSourceRect { get; }

    bool CanBeginDrag();

    object? GetDragPayloadForDrop();
}
