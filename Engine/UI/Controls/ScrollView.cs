using Engine.UI.Events;

namespace Engine.UI.Controls;

public enum ScrollMovement
{
    Unrestricted,

    /// <summary>The content may be pulled over its edge and springs back.</summary>
    Elastic,
    Clamped,
}

public enum ScrollbarVisibility
{
    Permanent,
    AutoHide,
    AutoHideAndExpandViewport,
}

/// <summary>Moves a content that is larger than the rectangle through which it is seen.</summary>
public sealed class ScrollView : UiComponent, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>Told the normalised position whenever the content has moved.</summary>
    [Serialized]
    public UiEvent<Vector2> Changed { get; } = new();

    public RectTransform? Content { get; set; }

    /// <summary>Through which the content is seen; the own rectangle when none is set.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; } = true;

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>How long the content takes to spring back.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>The content goes on moving after it was let go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The share of its speed that the content still has after a second.</summary>
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>Units for each step of the wheel.</summary>
    public float ScrollSensitivity { get; set; } = 60f;

    public Scrollbar? HorizontalScrollbar { get; set; }

    public Scrollbar? VerticalScrollbar { get; set; }

    public ScrollbarVisibility HorizontalScrollbarVisibility { get; set; } = ScrollbarVisibility.AutoHide;

    public ScrollbarVisibility VerticalScrollbarVisibility { get; set; } = ScrollbarVisibility.AutoHide;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>0 is the left and the lower end, 1 the right and the upper one.</summary>
    public Vector2 NormalizedPosition { get; set; }

    public void StopMovement() => Velocity = Vector2.Zero;

    public void OnPotentialDrag(PointerEvent pointer) { }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer) { }

    public void OnScroll(PointerEvent pointer) { }
}
