using Engine.UI.Layout;

namespace Engine.UI.Controls;

public enum Direction
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

internal static class DirectionExtensions
{
    public static Axis Axis(this Direction direction) =>
        direction is Direction.LeftToRight or Direction.RightToLeft ? Layout.Axis.Horizontal : Layout.Axis.Vertical;

    /// <summary>Converts between a share along this direction and a share from the left or lower edge.</summary>
    public static float Turn(this Direction direction, float share) =>
        direction is Direction.RightToLeft or Direction.TopToBottom ? 1f - share : share;

    /// <summary>Anchors a part between two shares of its parent's length.</summary>
    public static void Span(this Direction direction, RectTransform part, float from, float to)
    {
        var (start, end) = (direction.Turn(from), direction.Turn(to));
        part.AnchorMin = part.AnchorMin.With(direction.Axis(), Math.Min(start, end));
        part.AnchorMax = part.AnchorMax.With(direction.Axis(), Math.Max(start, end));
    }

    /// <summary>The share of the rectangle's length at which the pointer is.</summary>
    public static float ShareAt(this Direction direction, RectTransform way, Vector2 localPoint)
    {
        var area = way.Rect;
        var length = area.Size.Along(direction.Axis());
        var place = (localPoint - new Vector2(area.X, area.Y)).Along(direction.Axis());
        return length <= 0f ? 0f : direction.Turn(place / length);
    }
}
