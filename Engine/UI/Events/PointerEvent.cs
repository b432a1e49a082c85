using Engine.Rendering;

namespace Engine.UI.Events;

/// <summary>The state of a pointer during an event. One instance is reused for the whole press, so do not keep it.</summary>
public sealed class PointerEvent
{
    /// <summary>0 is the mouse or the first finger.</summary>
    public int PointerId { get; init; }

    /// <summary>The pointer's position in window pixels, y up.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>When the press began, in unscaled time.</summary>
    public double PressTime { get; set; }

    /// <summary>The camera through which the pressed canvas is seen; none for one that covers the window.</summary>
    public Camera? PressCamera { get; set; }

    public Vector2 Scroll { get; set; }

    /// <summary>What lies under the pointer in front of all else.</summary>
    public SceneObject? Hovered { get; set; }

    /// <summary>What lay under the pointer when the press began.</summary>
    public SceneObject? PressedOn { get; set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? PressHandler { get; set; }

    /// <summary>The object that would receive the click.</summary>
    public SceneObject? ClickHandler { get; set; }

    /// <summary>
    /// The object that is dragged, or would be once the pointer has moved far enough. It can clear this when the drag begins, to
    /// leave the press to the control under the pointer.
    /// </summary>
    public SceneObject? DragHandler { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>Clear this when the press begins to start dragging without a threshold.</summary>
    public bool UsesDragThreshold { get; set; } = true;

    /// <summary>2 for the second of two quick clicks in one place.</summary>
    public int ClickCount { get; set; }
}
