using Engine.Drawing;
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
public sealed class Canvas : UiComponent, ISortable
{
    private CanvasContent? content;

    public CanvasMode Mode { get; set; } = CanvasMode.Overlay;

    /// <summary>The camera that shows a world-space canvas.</summary>
    public Camera? Camera { get; set; }

    /// <summary>The smallest canvas, in units, that screens are laid out for.</summary>
    public Vector2 ReferenceSize { get; set; } = new(1280f, 720f);

    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;

    public int SortOrder { get; set; }

    /// <summary>Pixels per unit.</summary>
    public float ScaleFactor { get; private set; } = 1f;

    /// <summary>The outermost canvas above this one, or this one itself.</summary>
    public Canvas Root => SceneObject.Parent?.GetComponentInParent<Canvas>()?.Root ?? this;

    /// <summary>True unless this canvas is nested in another.</summary>
    public bool IsRoot => SceneObject.Parent?.GetComponentInParent<Canvas>() is null;

    internal CanvasContent Content => content ??= new CanvasContent(this);

    internal Vector2 WindowSize => new(World.Platform.Screen.Width, World.Platform.Screen.Height);

    /// <summary>Maps the plane of a canvas in the 3D world to the camera's clip space.</summary>
    internal Matrix4x4 ToClipSpace { get; private set; }

    /// <summary>Whatever covers the window lies in front of the 3D world.</summary>
    int IScreenLayer.Group => Mode == CanvasMode.World ? int.MinValue : SortingLayer.Order;

    void IScreenLayer.Paint(Painter painter)
    {
        if (!IsRoot || (Mode == CanvasMode.World && !Camera.IsAlive()))
            return;

        if (Mode == CanvasMode.World)
            ToClipSpace = Transform.LocalToWorld * Camera!.View * Camera.Projection;
        Content.Show(painter, World.Ui.Recorder);
    }

    /// <summary>From a rectangle's own space to window pixels, or to the plane of a canvas in the 3D world.</summary>
    internal Matrix3x2 ToPixels(RectTransform rect) =>
        (Mode == CanvasMode.Overlay ? rect.LocalToWorld : rect.LocalToWorld * Transform.WorldToLocal).Flat();

    /// <summary>Fits the canvas to the window.</summary>
    internal void FitWindow()
    {
        if (Mode != CanvasMode.Overlay)
            return;

        var window = WindowSize;
        ScaleFactor = Math.Max(0.01f, Math.Min(window.X / ReferenceSize.X, window.Y / ReferenceSize.Y));
        Rect.SizeDelta = window / ScaleFactor;
        Rect.LocalScale = new Vector3(ScaleFactor, ScaleFactor, 1f);
        Rect.AnchoredPosition = window * Rect.Pivot;
    }

    protected internal override void OnEnabled()
    {
        World.Ui.Add(this);
        World.Layers.Add(this);
        if (IsRoot)
            FitWindow();
    }

    protected internal override void OnDisabled()
    {
        World.Ui.Remove(this);
        World.Layers.Remove(this);
    }
}
