using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>
/// Something visible in a canvas. It is painted when a setting, its place, its size or the atlas has changed; until then
/// what it painted is shown again.
/// </summary>
public abstract class Graphic : UiComponent
{
    private CanvasRenderer? renderer;
    private GraphicView? view;

    /// <summary>Raised when masks begin to hide the whole graphic (true) or stop doing so.</summary>
    public event Action<bool>? CullChanged;

    public Color Color
    {
        get;
        set => SetLook(ref field, value);
    } = Color.White;

    /// <summary>When off, the pointer goes through to what lies behind.</summary>
    public bool IsHitTarget { get; set; } = true;

    /// <summary>When off, masks above leave this graphic whole.</summary>
    public bool IsMaskable
    {
        get;
        set => SetLook(ref field, value);
    } = true;

    /// <summary>The graphic's material; null uses the default.</summary>
    public Material? Material
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>1 adds the colours to what lies behind, as light does; 0 covers it.</summary>
    public float Glow
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>A fade and tint that are independent of the colour.</summary>
    public CanvasRenderer Renderer => renderer ??= new CanvasRenderer(this);

    /// <summary>The graphic's rectangle in local space, with the pivot as origin.</summary>
    public Rect Area => Rect.Rect;

    internal bool IsDirty { get; set; } = true;

    internal GraphicView View => view ??= new GraphicView(this);

    /// <summary>What was painted stays right when the rectangle merely moves.</summary>
    internal virtual bool MovesWithPlace => true;

    /// <summary>How far the graphic reaches over its rectangle, in units.</summary>
    protected virtual float Overhang => 0f;

    /// <summary>Repaints the graphic and rebuilds its material in the next frame.</summary>
    public void MarkDirty() => IsDirty = true;

    /// <summary>An upright rectangle in window pixels around all that is seen of the graphic.</summary>
    internal Rect FindScreenBounds() => Area.Grown(Overhang).Transformed(Rect.LocalToWorld.Flat());

    internal void ReportCulled(bool isCulled) => CullChanged.CallAll(isCulled);

    protected internal override void OnEnabled() => SceneObject.NotifyTreeChanged();

    protected internal override void OnDisabled() => SceneObject.NotifyTreeChanged();

    /// <summary>Paints in local space.</summary>
    protected internal abstract void Paint(Painter painter);

    /// <summary>Tells whether the pointer meets the graphic at a point of its rectangle.</summary>
    protected internal virtual bool IsHit(Vector2 point) => Area.Contains(point);

    /// <summary>Sets a field and requests a repaint when its value changes.</summary>
    protected void SetLook<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;

        setting = value;
        MarkDirty();
    }
}
