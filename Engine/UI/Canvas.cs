using Engine.Rendering;

namespace Engine.UI;

public enum CanvasMode
{
    /// <summary>Covers the window; one unit of world space is one pixel.</summary>
    Overlay,

    /// <summary>Stands in the 3D world, at any place and turn, and is seen through a camera.</summary>
    World,
}

/// <summary>
/// The root of a tree of UI objects. Later siblings are drawn on top of earlier ones, canvases with a higher order on top
/// of lower ones. Units are chosen so that the reference size always fits into the window.
/// </summary>
public sealed class Canvas : Component
{
    public CanvasMode Mode { get; set; } = CanvasMode.Overlay;

    /// <summary>Only for a canvas in the 3D world.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The smallest canvas, in units, that screens are laid out for.</summary>
    public Vector2 ReferenceSize { get; set; } = new(1280f, 720f);

    public int SortOrder { get; set; }

    /// <summary>Pixels per unit.</summary>
    public float ScaleFactor { get; private set; } = 1f;
}
