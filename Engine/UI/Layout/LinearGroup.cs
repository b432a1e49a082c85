/*
 * Lines up children along one axis, Direction, and fits each of them separately across it. WishOf
 * turns a child into a minimum, preferred and flexible size; Measure combines these for the
 * parent, and the arranging methods read them again to divide the room the group really got. Put
 * then sets the child's place, and its size too if the group controls that axis.
 */
namespace Engine.UI.Layout;

/// <summary>Puts its children side by side, from left to right.</summary>
public sealed class HorizontalGroup : LinearGroup
{
    protected override Axis Direction => Axis.Horizontal;
}

/// <summary>Stacks its children, from top to bottom.</summary>
public sealed class VerticalGroup : LinearGroup
{
    protected override Axis Direction => Axis.Vertical;
}

/// <summary>One row or column of children.</summary>
public abstract class LinearGroup : LayoutGroup
{
    public float Spacing
    {
        get;
        set => SetLayout(ref field, value);
    }

    /// <summary>Gives the children the widths they would like; else they keep their own.</summary>
    public bool ControlsChildWidth
    {
        get;
        set => SetLayout(ref field, value);
    } = true;

    public bool ControlsChildHeight
    {
        get;
        set => SetLayout(ref field, value);
    } = true;

    /// <summary>Shares left-over room among all children, also those that did not ask for it.</summary>
    public bool ExpandsWidth
    {
        get;
        set => SetLayout(ref field, value);
    }

    public bool ExpandsHeight
    {
        get;
        set => SetLayout(ref field, value);
    }

    protected abstract Axis Direction { get; }

    /// <summary>
    /// Sums the wishes along the direction and takes the largest across it. Padding and the gaps
    /// between children count towards the minimum and the preferred size, but not towards the
    /// flexible share.
    /// </summary>
    protected override (float Min, float Preferred, float Flexible) Measure(Axis axis)
    {
        var padding = PaddingAlong(axis);
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var wish = WishOf(child, axis);
            (min, preferred, flexible) =
                axis == Direction
                    ? (min + wish.Min, preferred + wish.Preferred, flexible + wish.Flexible)
                    : (Math.Max(min, wish.Min), Math.Max(preferred, wish.Preferred), Math.Max(flexible, wish.Flexible));
        }

        if (axis == Direction && Children.Length > 1)
            padding += Spacing * (Children.Length - 1);
        return (min + padding, Math.Max(min, preferred) + padding, flexible);
    }

    protected override void Arrange(Axis axis)
    {
        if (axis == Direction)
            ArrangeInLine(axis);
        else
            ArrangeAcross(axis);
    }

    /// <summary>
    /// Two children of minimum 50 and preferred 100 with spacing 10 and no padding total 110 and
    /// 210. In a room of 160 the growth is 0.5 and each gets 75. In a room of 250 the surplus of 40
    /// is split by flexible shares, 1 and 3 giving 10 and 30. Below 110 both keep their minimum and
    /// run past the end.
    /// </summary>
    private void ArrangeInLine(Axis axis)
    {
        var total = Measure(axis);
        var room = Rect.Size.Along(axis);
        var surplus = room - total.Preferred;
        var place = StartPadding(axis);
        // Alignment moves the whole line only if no child takes the surplus; otherwise the
        // children fill the room themselves.
        if (surplus > 0f && total.Flexible <= 0f)
            place += surplus * AlignmentShare.Along(axis);

        // Between the smallest and the preferred size all children grow alike; only what is left beyond is shared.
        var growth = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0f, 1f) : 0f;
        var share = surplus > 0f && total.Flexible > 0f ? surplus / total.Flexible : 0f;
        foreach (var child in Children)
        {
            var wish = WishOf(child, axis);
            var size = wish.Min + ((wish.Preferred - wish.Min) * growth) + (wish.Flexible * share);
            Put(child, axis, place, size);
            place += size + Spacing;
        }
    }

    /// <summary>
    /// A flexible child fills the inner room and another gets its preferred size at most up to that
    /// room, but the minimum wins over both. With 100 inside and a minimum of 120, a centred child
    /// starts 10 before the padding's edge and ends 10 beyond the other.
    /// </summary>
    private void ArrangeAcross(Axis axis)
    {
        var inner = Rect.Size.Along(axis) - PaddingAlong(axis);
        foreach (var child in Children)
        {
            var wish = WishOf(child, axis);
            var size = Math.Max(wish.Min, Math.Min(inner, wish.Flexible > 0f ? inner : wish.Preferred));
            Put(child, axis, StartPadding(axis) + ((inner - size) * AlignmentShare.Along(axis)), size);
        }
    }

    /// <summary>A child that keeps its own size stands in its cell as the group's alignment says.</summary>
    private void Put(RectTransform child, Axis axis, float place, float cell)
    {
        if (ControlsChild(axis))
        {
            child.PlaceFromEdge(axis, place, cell);
            return;
        }

        var size = OwnSize(child, axis);
        child.PlaceFromEdge(axis, place + ((cell - size) * AlignmentShare.Along(axis)), size);
    }

    /// <summary>
    /// Expanding gives each child a share of at least 1, while a larger wish such as 3 stays. A
    /// child that keeps its size has equal minimum and preferred sizes, so growth does not affect
    /// it, though its cell can still get a flexible share.
    /// </summary>
    private (float Min, float Preferred, float Flexible) WishOf(RectTransform child, Axis axis)
    {
        var expands = (axis == Axis.Horizontal ? ExpandsWidth : ExpandsHeight) ? 1f : 0f;
        if (!ControlsChild(axis))
            return (OwnSize(child, axis), OwnSize(child, axis), expands);

        return (LayoutSizes.Min(child, axis), LayoutSizes.Preferred(child, axis), Math.Max(LayoutSizes.Flexible(child, axis), expands));
    }

    /// <summary>
    /// Parents are arranged before children, so a child's SizeFitter has not run yet and its
    /// rectangle may still have the old size. The fitter is therefore asked for the size it will
    /// set; without one, or when it leaves the axis alone, the current size counts.
    /// </summary>
    private static float OwnSize(RectTransform child, Axis axis) =>
        child.SceneObject.GetComponent<SizeFitter>()?.FittedSize(axis) ?? child.Size.Along(axis);

    private bool ControlsChild(Axis axis) => axis == Axis.Horizontal ? ControlsChildWidth : ControlsChildHeight;

    private float PaddingAlong(Axis axis) => axis == Axis.Horizontal ? Padding.Horizontal : Padding.Vertical;

    private float StartPadding(Axis axis) => axis == Axis.Horizontal ? Padding.Left : Padding.Top;
}
