using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Layout;

namespace PDLX.Menu.Hud.Support.Faq;

/// <summary>Scrolls an opened question to the top of the list, until the player takes over. It stands on the scroll view's object.</summary>
public sealed class FAQQuestionScrollToTop : UiComponent, IBeginDragHandler, IScrollHandler, IPointerDownHandler
{
    /// <summary>In lengths of the whole list per second.</summary>
    private const float ScrollSpeed = 1f;

    private float? target;

    public required ScrollView List { get; init; }

    public void ScrollTo(RectTransform question)
    {
        var content = List.Content!;
        content.RebuildLayout();
        var scrollable = content.Size.Y - Rect.Size.Y;
        var fromTop = content.Rect.Top - (question.LocalPosition.Y + question.Rect.Top);
        target = scrollable > 0f ? Math.Clamp(1f - (fromTop / scrollable), 0f, 1f) : null;
        List.StopMovement();
    }

    public void OnBeginDrag(PointerEvent pointer) => target = null;

    public void OnScroll(PointerEvent pointer) => target = null;

    public void OnPointerDown(PointerEvent pointer) => target = null;

    protected override void OnDisabled() => target = null;

    protected override void Update()
    {
        if (target is not { } goal)
            return;

        var (position, step) = (List.NormalizedPosition, ScrollSpeed * Clock.DeltaTime);
        List.NormalizedPosition = position with { Y = position.Y + Math.Clamp(goal - position.Y, -step, step) };
        if (MathF.Abs(goal - position.Y) <= step)
            target = null;
    }
}
