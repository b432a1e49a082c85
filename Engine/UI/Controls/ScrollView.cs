using Engine.UI.Events;
using Engine.UI.Layout;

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
    /// <summary>The speed, in units per second, below which the content stops.</summary>
    private const float SlowestMovement = 1f;

    /// <summary>How stiff the content feels when it is pulled over its edge.</summary>
    private const float PullOverEdge = 0.55f;

    /// <summary>About how many seconds a turn of the wheel takes to arrive.</summary>
    private const float WheelSeconds = 0.08f;

    private Vector2 contentAtDragStart;
    private Vector2 pointerAtDragStart;
    private Vector2 contentBefore;
    private Rect viewBefore;
    private Rect boundsBefore;
    private Vector2 wheelWay;
    private bool isDragging;

    /// <summary>Raised with the normalised position whenever the content has moved.</summary>
    [Serialized]
    public UiEvent<Vector2> Changed { get; } = new();

    public RectTransform? Content { get; set; }

    /// <summary>The rectangle that shows the content; null uses this object's.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; } = true;

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>About how many seconds the content takes to spring back.</summary>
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

    /// <summary>The content's velocity in units per second.</summary>
    [NotSerialized]
    public Vector2 Velocity { get; set; }

    /// <summary>0 is the left and the lower end, 1 the right and the upper one.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(ShareAlong(Axis.Horizontal), ShareAlong(Axis.Vertical));
        set
        {
            SetShare(Axis.Horizontal, value.X);
            SetShare(Axis.Vertical, value.Y);
        }
    }

    private RectTransform View => Viewport ?? Rect;

    /// <summary>False for a list that is shown whole.</summary>
    private bool CanScroll =>
        Movement == ScrollMovement.Unrestricted
        || (Horizontal && IsLongerThanView(Axis.Horizontal))
        || (Vertical && IsLongerThanView(Axis.Vertical));

    public void StopMovement() => Velocity = wheelWay = Vector2.Zero;

    public void OnPotentialDrag(PointerEvent pointer) => StopMovement();

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!CanScroll)
        {
            pointer.DragHandler = null;
            return;
        }

        if (Content is null || !View.TryFindPoint(pointer.Position, pointer.PressCamera, out pointerAtDragStart))
            return;

        contentAtDragStart = Content.AnchoredPosition;
        isDragging = true;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isDragging || Content is null || !View.TryFindPoint(pointer.Position, pointer.PressCamera, out var point))
            return;

        var wanted = contentAtDragStart + (point - pointerAtDragStart);
        var back = WayBack(wanted - Content.AnchoredPosition);
        wanted += back;
        if (Movement == ScrollMovement.Elastic)
            wanted -= new Vector2(Yield(back.X, View.Size.X), Yield(back.Y, View.Size.Y));
        MoveTo(wanted);
    }

    public void OnEndDrag(PointerEvent pointer) => isDragging = false;

    public void OnScroll(PointerEvent pointer)
    {
        // Where the content goes only sideways, the usual wheel moves it as well.
        var steps = !Vertical && pointer.Scroll.X == 0f ? new Vector2(pointer.Scroll.Y, 0f) : -pointer.Scroll;
        wheelWay += steps * ScrollSensitivity;
        wheelWay += WayBack(wheelWay);
        Velocity = Vector2.Zero;
    }

    protected internal override void OnEnabled()
    {
        HorizontalScrollbar?.Changed.Add(ScrollAcross);
        VerticalScrollbar?.Changed.Add(ScrollUp);
    }

    protected internal override void OnDisabled()
    {
        HorizontalScrollbar?.Changed.Remove(ScrollAcross);
        VerticalScrollbar?.Changed.Remove(ScrollUp);
        isDragging = false;
        StopMovement();
    }

    protected internal override void LateUpdate()
    {
        if (Content is null)
            return;

        var seconds = World.Clock.UnscaledDeltaTime;
        if (!isDragging)
            Glide(seconds);
        else if (Inertia && seconds > 0f)
            Velocity = Vector2.Lerp(Velocity, (Content.AnchoredPosition - contentBefore) / seconds, Math.Min(1f, seconds * 10f));

        contentBefore = Content.AnchoredPosition;
        ReportMovement();
    }

    /// <summary>Applies inertia, and springs the content back from beyond its edge.</summary>
    private void Glide(float seconds)
    {
        if (wheelWay != Vector2.Zero)
        {
            TurnOn(seconds);
            return;
        }

        var back = WayBack(Vector2.Zero);
        if (seconds <= 0f || (back == Vector2.Zero && Velocity == Vector2.Zero))
            return;

        var place = Content!.AnchoredPosition;
        foreach (var axis in (ReadOnlySpan<Axis>)[Axis.Horizontal, Axis.Vertical])
        {
            var speed = Velocity.Along(axis);
            if (Movement == ScrollMovement.Elastic && back.Along(axis) != 0f)
            {
                var edge = place.Along(axis) + back.Along(axis);
                place = place.With(axis, Smoothing.Damp(place.Along(axis), edge, ref speed, Elasticity, seconds));
            }
            else if (Inertia)
            {
                speed *= MathF.Pow(DecelerationRate, seconds);
                place = place.With(axis, place.Along(axis) + (speed * seconds));
            }
            else
            {
                speed = 0f;
            }

            Velocity = Velocity.With(axis, MathF.Abs(speed) < SlowestMovement ? 0f : speed);
        }

        MoveTo(Movement == ScrollMovement.Clamped ? place + WayBack(place - Content.AnchoredPosition) : place);
    }

    /// <summary>Covers part of the distance that the wheel has asked for.</summary>
    private void TurnOn(float seconds)
    {
        var step = wheelWay.Length() < 0.5f ? wheelWay : wheelWay * (1f - MathF.Exp(-3f * seconds / WheelSeconds));
        wheelWay -= step;
        MoveTo(Content!.AnchoredPosition + step);
    }

    private void MoveTo(Vector2 place)
    {
        var now = Content!.AnchoredPosition;
        Content.AnchoredPosition = new Vector2(Horizontal ? place.X : now.X, Vertical ? place.Y : now.Y);
    }

    private void ReportMovement()
    {
        var (view, bounds) = (View.Rect, ContentBounds());
        if (view == viewBefore && bounds == boundsBefore)
            return;

        (viewBefore, boundsBefore) = (view, bounds);
        ShowScrollbar(HorizontalScrollbar, Axis.Horizontal, HorizontalScrollbarVisibility, Horizontal);
        ShowScrollbar(VerticalScrollbar, Axis.Vertical, VerticalScrollbarVisibility, Vertical);
        Changed.Invoke(NormalizedPosition);
    }

    private void ShowScrollbar(Scrollbar? bar, Axis axis, ScrollbarVisibility visibility, bool scrolls)
    {
        if (bar is null)
            return;

        var (view, content) = (View.Size.Along(axis), ContentBounds().Size.Along(axis));
        var isNeeded = scrolls && IsLongerThanView(axis);
        bar.Size = content > 0f ? Math.Min(1f, view / content) : 1f;
        bar.SetSilently(ShareAlong(axis));
        bar.SceneObject.IsActive = isNeeded || visibility == ScrollbarVisibility.Permanent;
        if (visibility != ScrollbarVisibility.AutoHideAndExpandViewport || Viewport is not { } viewport)
            return;

        var room = isNeeded ? bar.Rect.Size : Vector2.Zero;
        if (axis == Axis.Vertical)
            viewport.OffsetMax = viewport.OffsetMax with { X = -room.X };
        else
            viewport.OffsetMin = viewport.OffsetMin with { Y = room.Y };
    }

    private bool IsLongerThanView(Axis axis) => ContentBounds().Size.Along(axis) > View.Size.Along(axis) + 0.01f;

    private void ScrollAcross(float share) => SetShare(Axis.Horizontal, share);

    private void ScrollUp(float share) => SetShare(Axis.Vertical, share);

    private float ShareAlong(Axis axis)
    {
        if (Content is null)
            return 0f;

        var (view, bounds) = (View.Rect, ContentBounds());
        var (viewStart, start) = axis == Axis.Horizontal ? (view.X, bounds.X) : (view.Y, bounds.Y);
        var hidden = bounds.Size.Along(axis) - view.Size.Along(axis);
        if (hidden <= 0.01f)
            return viewStart > start ? 1f : 0f;

        return (viewStart - start) / hidden;
    }

    private void SetShare(Axis axis, float share)
    {
        if (Content is null)
            return;

        // A list that was filled a moment ago has its new length only after a layout.
        LayoutPass.Update(Content);
        var (view, bounds) = (View.Rect, ContentBounds());
        var (viewStart, start) = axis == Axis.Horizontal ? (view.X, bounds.X) : (view.Y, bounds.Y);
        var hidden = bounds.Size.Along(axis) - view.Size.Along(axis);
        var place = Content.AnchoredPosition;
        Content.AnchoredPosition = place.With(axis, place.Along(axis) + viewStart - (share * hidden) - start);
        Velocity = Velocity.With(axis, 0f);
    }

    /// <summary>The content's bounds in the viewport, enlarged to at least the viewport's size.</summary>
    private Rect ContentBounds()
    {
        if (Content is null)
            return View.Rect;

        var toView = Content.LocalToWorld * View.WorldToLocal;
        var bounds = Content.Rect.Transformed(toView.Flat());
        var (missing, pivot) = (Vector2.Max(View.Size - bounds.Size, Vector2.Zero), Content.Pivot);
        return new Rect(
            bounds.X - (missing.X * pivot.X),
            bounds.Y - (missing.Y * pivot.Y),
            bounds.Width + missing.X,
            bounds.Height + missing.Y
        );
    }

    /// <summary>The offset that would bring the content back within its limits after a move.</summary>
    private Vector2 WayBack(Vector2 move)
    {
        if (Movement == ScrollMovement.Unrestricted)
            return Vector2.Zero;

        var (view, bounds) = (View.Rect, ContentBounds());
        return new Vector2(
            Horizontal ? Back(view.X, view.Right, bounds.X + move.X, bounds.Right + move.X) : 0f,
            Vertical ? Back(view.Y, view.Top, bounds.Y + move.Y, bounds.Top + move.Y) : 0f
        );

        static float Back(float viewStart, float viewEnd, float start, float end)
        {
            if (viewStart - start < -0.001f)
                return viewStart - start;
            return viewEnd - end > 0.001f ? viewEnd - end : 0f;
        }
    }

    /// <summary>The rubber-band effect: the further the content is pulled over its edge, the less it follows.</summary>
    private static float Yield(float over, float viewLength) =>
        viewLength <= 0f ? 0f : (1f - (1f / ((MathF.Abs(over) * PullOverEdge / viewLength) + 1f))) * viewLength * MathF.Sign(over);
}
