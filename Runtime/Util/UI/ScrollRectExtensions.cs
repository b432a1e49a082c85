using System.Collections;
using Engine.UI;
using Engine.UI.Controls;

namespace Lattix.Util.UI;

/// <summary>
/// Scrolls a view to something in it: right into the middle, or just as far as needed to see it. The routines take it there
/// over several frames, whatever the player does meanwhile.
/// </summary>
public static class ScrollRectExtensions
{
    private const float SquaredDistanceOfArrival = 1e-10f;

    public static void ScrollChildToCenterImmediate(this ScrollView scrollRect, Transform child) =>
        scrollRect.NormalizedPosition = scrollRect.GetTargetNormalizedPositionForChild(child);

    /// <inheritdoc cref="ScrollChildToCenterImmediate"/>
    public static void ScrollIntoViewImmediate(this ScrollView scrollRect, Transform child) =>
        scrollRect.ScrollChildToCenterImmediate(child);

    /// <inheritdoc cref="ScrollChildToCenterCoroutine"/>
    public static IEnumerator ScrollIntoViewCoroutine(this ScrollView scrollRect, Transform child, float speed, float minDistance = 0f) =>
        scrollRect.ScrollChildToCenterCoroutine(child, speed, minDistance);

    /// <param name="speed">1 crosses the whole content in a second.</param>
    /// <param name="minDistance">Nearer than this the view stays where it is.</param>
    public static IEnumerator ScrollChildToCenterCoroutine(this ScrollView scrollRect, Transform child, float speed, float minDistance = 0f)
    {
        var target = scrollRect.GetTargetNormalizedPositionForChild(child);
        var way = Vector2.Abs(target - scrollRect.NormalizedPosition);
        if (way.X >= minDistance || way.Y >= minDistance)
            yield return Scroll(scrollRect, target, speed);
    }

    /// <summary>The scroll position that shows the child's pivot in the middle, or as near to it as the content reaches.</summary>
    public static Vector2 GetTargetNormalizedPositionForChild(this ScrollView scrollRect, Transform child)
    {
        var position = scrollRect.NormalizedPosition;
        if (scrollRect.Content is not { } content)
            return position;

        var view = ViewOf(scrollRect);
        var place = content.AnchoredPosition;
        scrollRect.NormalizedPosition = Vector2.One;
        var atEnd = view.InverseTransformPoint(child.Position);
        scrollRect.NormalizedPosition = Vector2.Zero;
        var atStart = view.InverseTransformPoint(child.Position);
        content.AnchoredPosition = place;

        return new Vector2(
            scrollRect.Horizontal ? ShareOfWay(atStart.X, atEnd.X, position.X) : position.X,
            scrollRect.Vertical ? ShareOfWay(atStart.Y, atEnd.Y, position.Y) : position.Y
        );

        static float ShareOfWay(float start, float end, float current)
        {
            var share = -start / (end - start);
            return float.IsFinite(share) ? Math.Clamp(share, 0f, 1f) : current;
        }
    }

    /// <inheritdoc cref="GetMinimalTargetNormalizedPositionForChild"/>
    public static void ScrollChildIntoViewImmediate(
        this ScrollView scrollRect,
        RectTransform child,
        float paddingFraction = 0f,
        float triggerFraction = 0f
    ) => scrollRect.NormalizedPosition = scrollRect.GetMinimalTargetNormalizedPositionForChild(child, paddingFraction, triggerFraction);

    /// <inheritdoc cref="GetMinimalTargetNormalizedPositionForChild"/>
    /// <param name="speed">1 crosses the whole content in a second.</param>
    public static IEnumerator ScrollChildIntoViewCoroutine(
        this ScrollView scrollRect,
        RectTransform child,
        float speed,
        float paddingFraction = 0f,
        float triggerFraction = 0f
    )
    {
        yield return Scroll(
            scrollRect,
            scrollRect.GetMinimalTargetNormalizedPositionForChild(child, paddingFraction, triggerFraction),
            speed
        );
    }

    /// <summary>The nearest scroll position that shows the child.</summary>
    /// <param name="paddingFraction">Room to leave between the child and the view's edge, as a share of the view.</param>
    /// <param name="triggerFraction">How far the child may stick out before anything is scrolled, as a share of the view.</param>
    public static Vector2 GetMinimalTargetNormalizedPositionForChild(
        this ScrollView scrollRect,
        RectTransform child,
        float paddingFraction,
        float triggerFraction
    )
    {
        var position = scrollRect.NormalizedPosition;
        if (scrollRect.Content is not { } content)
            return position;

        var view = ViewOf(scrollRect);
        var area = view.Rect;
        Span<Vector3> corners = stackalloc Vector3[4];
        child.GetWorldCorners(corners);
        var low = view.InverseTransformPoint(corners[0]) - new Vector3(area.X, area.Y, 0f);
        var high = view.InverseTransformPoint(corners[2]) - new Vector3(area.X, area.Y, 0f);
        var hidden = content.Size - view.Size;

        return new Vector2(
            scrollRect.Horizontal ? Reach(position.X, low.X, high.X, area.Width, hidden.X) : position.X,
            scrollRect.Vertical ? Reach(position.Y, low.Y, high.Y, area.Height, hidden.Y) : position.Y
        );

        float Reach(float current, float start, float end, float length, float hiddenLength)
        {
            // Content that fits into the view cannot be scrolled.
            if (hiddenLength <= 0f)
                return current;

            var trigger = length * triggerFraction;
            var padding = length * paddingFraction;
            if (-start > trigger)
                return Math.Clamp(current - ((padding - start) / hiddenLength), 0f, 1f);
            return end - length > trigger ? Math.Clamp(current + ((end - length + padding) / hiddenLength), 0f, 1f) : current;
        }
    }

    private static RectTransform ViewOf(ScrollView scrollRect) => scrollRect.Viewport ?? scrollRect.Rect;

    private static IEnumerator Scroll(ScrollView scrollRect, Vector2 target, float speed)
    {
        var position = scrollRect.NormalizedPosition;
        while (Vector2.DistanceSquared(position, target) >= SquaredDistanceOfArrival)
        {
            var (way, step) = (target - position, speed * scrollRect.Clock.DeltaTime);
            position = way.Length() <= step ? target : position + (Vector2.Normalize(way) * step);
            scrollRect.NormalizedPosition = position;
            yield return null;
        }
    }
}
