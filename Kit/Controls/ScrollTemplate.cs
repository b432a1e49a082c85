/*
 * Turns a place into a vertical scroll view with a growing column of rows and a slim bar to its
 * right. The place itself carries the mask and the ScrollView, while the column and the bar are
 * its children. Callers add rows to the view's content, whose height follows from their preferred
 * sizes.
 */
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace PDLX.Kit.Controls;

public static class ScrollTemplate
{
    private const float BarWidth = 6f;
    private const float BarGap = 11f;

    /// <summary>
    /// Tints above 1 lighten the handle beyond its own colour.
    /// </summary>
    private static readonly ControlLook BarLook = new()
    {
        Hover = new StateLook { Tint = new Color(1.2f, 1.2f, 1.2f) },
        Pressed = new StateLook { Tint = new Color(1.35f, 1.35f, 1.35f) },
    };

    /// <summary>
    /// A column that scrolls when it is longer than its place. Put the rows into the scroll view's content. The bar stands
    /// beside the place, so that the rows keep their width.
    /// </summary>
    public static ScrollView AddScrollView(this SceneObject place, float spacing = 8f, int padding = 0)
    {
        place.Name = "Scroll view";
        place.AddComponent(new Image { Color = Color.Clear });
        // The bar is a child of the masked place but stands 11 to 17 beyond its right edge. The
        // negative margins widen the mask that far; without them the bar would be cut off.
        place.AddComponent(new Mask { Margins = new Margins(-BarGap, 0f, -(BarGap + BarWidth), 0f) });
        var content = SceneObject.CreateUi("Content", place);
        // Anchored along the top edge with its pivot there, the column is as wide as the place and
        // grows downwards as rows are added.
        content.Rect.AnchorMin = Vector2.UnitY;
        content.Rect.AnchorMax = Vector2.One;
        content.Rect.Pivot = new Vector2(0.5f, 1f);
        content.Rect.SizeDelta = Vector2.Zero;
        content.StackDown(spacing, padding).AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        return place.AddComponent(
            new ScrollView
            {
                Content = content.Rect,
                Horizontal = false,
                VerticalScrollbar = AddBar(place),
            }
        );
    }

    private static Scrollbar AddBar(SceneObject view)
    {
        var bar = view.Fill();
        bar.Name = "Scrollbar";
        // With the left anchor moved to the right edge, the offsets alone set the bar's position
        // and its width of 17 - 11 = 6.
        bar.Rect.AnchorMin = Vector2.UnitX;
        bar.Rect.OffsetMin = new Vector2(BarGap, 0f);
        bar.Rect.OffsetMax = new Vector2(BarGap + BarWidth, 0f);
        bar.AddComponent(new Image { Color = Palette.Row });
        // The handle lets the pointer through to the bar's own image, on the object that has the
        // Scrollbar.
        var handle = bar.Fill().AddComponent(new Image { Color = Color.FromHex(0x6B6472), IsHitTarget = false });
        return bar.AddComponent(
            new Scrollbar
            {
                Direction = Direction.BottomToTop,
                Handle = handle.Rect,
                TargetGraphic = handle,
                Look = BarLook,
                IsTabStop = false,
            }
        );
    }
}
