using Engine.Rendering;

namespace Engine.UI.Events;

/// <summary>
/// What a pointer is doing. One object accompanies a press from its beginning to its end, so take from it what you need
/// and do not keep it.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>0 is the mouse or the first finger.</summary>
    public int PointerId { get; init; }

    /// <summary>In window pixels, y up.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>In unscaled time.</summary>
    public double PressTime { get; set; }

    /// <summary>The camera through which the pressed canvas is seen; none for one that covers the window.</summary>
    public Camera? PressCamera { get; set; }

    public Vector2 Scroll { get; set; }

    /// <summary>What lies under the pointer in front of all else.</summary>
    public SceneObject? Hovered { get; set; }

    /// <summary>What lay under the pointer when the press began.</summary>
    public SceneObject? PressedOn { get; set; }

    /// <summary>Who took the press.</summary>
    public SceneObject? PressHandler { get; set; }

    /// <summary>Who would take a click that ends this press.</summary>
    public SceneObject? ClickHandler { get; set; }

    /// <summary>Who is being dragged, or would be once the pointer has moved far enough.</summary>
    public SceneObject? DragHandler { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>Clear it when the press begins to drag from the first pixel on.</summary>
    public bool UsesDragThreshold { get; set; } = true;

    /// <summary>2 for the second of two quick clicks in one place.</summary>
    public int ClickCount { get; set; }
}
