using Engine.UI;
using Engine.UI.Layout;

namespace PDLX.Kit;

/// <summary>Which edge or corner something keeps its distance to, whatever the window's shape.</summary>
public enum Edge
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>
/// Makes places for the parts of a screen. A place is an empty object; the templates fill it:
/// <c>page.At(Edge.BottomRight, 0.791f, 0.753f, 0.18f, 0.092f).AddButton("Edit car")</c>.
/// </summary>
public static class Placement
{
    /// <summary>The size of a window, in units, that screens are drawn for. Others show more to the sides or above and below.</summary>
    public static readonly Vector2 Window = new(1280f, 720f);

    /// <summary>
    /// Adds a place given in fractions of a 16:9 window, from its upper left corner. The fractions refer to the window even inside a
    /// panel, so a control keeps its numbers when it is moved into one. A full width or height stretches with the window.
    /// </summary>
    /// <param name="edge">Of the parent.</param>
    public static SceneObject At(this SceneObject parent, Edge edge, float x, float y, float width, float height)
    {
        var place = SceneObject.CreateUi("Place", parent);
        var (room, anchor) = (WindowArea(parent.Rect), ShareOf(edge));
        var area = new Rect(x * Window.X, (1f - y - height) * Window.Y, width * Window.X, height * Window.Y);
        var rect = place.Rect;
        rect.AnchorMin = new Vector2(width >= 1f ? 0f : anchor.X, height >= 1f ? 0f : anchor.Y);
        rect.AnchorMax = new Vector2(width >= 1f ? 1f : anchor.X, height >= 1f ? 1f : anchor.Y);
        var corner = new Vector2(room.X, room.Y);
        rect.OffsetMin = new Vector2(area.X, area.Y) - corner - (rect.AnchorMin * room.Size);
        rect.OffsetMax = new Vector2(area.Right, area.Top) - corner - (rect.AnchorMax * room.Size);
        return place;
    }

    /// <summary>A place of a size in units inside the parent.</summary>
    /// <param name="x">From the edge inwards; to the right where the place is centred.</param>
    /// <param name="y">From the edge inwards; upwards where the place is centred.</param>
    public static SceneObject Inside(this SceneObject parent, Edge edge, float width, float height, float x = 0f, float y = 0f)
    {
        var place = SceneObject.CreateUi("Place", parent);
        var anchor = ShareOf(edge);
        place.Rect.Place(anchor, new Vector2(anchor.X > 0.5f ? -x : x, anchor.Y > 0.5f ? -y : y), new Vector2(width, height));
        return place;
    }

    /// <summary>A place that fills the parent but for these margins.</summary>
    public static SceneObject Fill(this SceneObject parent, float left = 0f, float bottom = 0f, float right = 0f, float top = 0f)
    {
        var place = SceneObject.CreateUi("Place", parent);
        place.Rect.Stretch(left, bottom, right, top);
        return place;
    }

    /// <summary>A place across the parent, at a height above its lower edge.</summary>
    public static SceneObject Strip(this SceneObject parent, float bottom, float height, float left = 0f, float right = 0f)
    {
        var place = parent.Fill();
        place.Rect.AnchorMax = Vector2.UnitX;
        place.Rect.OffsetMin = new Vector2(left, bottom);
        place.Rect.OffsetMax = new Vector2(-right, bottom + height);
        return place;
    }

    /// <summary>A place in a row, column or grid.</summary>
    /// <param name="width">As the content needs it when none is given; 0 shares what the others leave.</param>
    /// <param name="height">As the content needs it when none is given; 0 shares what the others leave.</param>
    public static SceneObject Cell(this SceneObject group, float? width = null, float? height = null)
    {
        var place = SceneObject.CreateUi("Place", group);
        place.Rect.SizeDelta = new Vector2(width ?? 100f, height ?? 100f);
        place.AddComponent(
            new LayoutElement
            {
                MinWidth = width ?? -1f,
                PreferredWidth = width ?? -1f,
                FlexibleWidth = Growth(width),
                MinHeight = height ?? -1f,
                PreferredHeight = height ?? -1f,
                FlexibleHeight = Growth(height),
            }
        );
        return place;

        static float Growth(float? size) =>
            size is null ? -1f
            : size == 0f ? 1f
            : 0f;
    }

    /// <summary>Where a place lies, in units, while the window is 16:9; y up.</summary>
    public static Rect WindowArea(RectTransform rect)
    {
        if (rect.ParentRect is not { } parent)
            return new Rect(0f, 0f, Window.X, Window.Y);

        var room = WindowArea(parent);
        var corner = new Vector2(room.X, room.Y);
        var (min, max) = (corner + (rect.AnchorMin * room.Size) + rect.OffsetMin, corner + (rect.AnchorMax * room.Size) + rect.OffsetMax);
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    private static Vector2 ShareOf(Edge edge) => new((int)edge % 3 * 0.5f, 1f - ((int)edge / 3 * 0.5f));
}
