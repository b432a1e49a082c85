using System.Runtime.InteropServices;

namespace Engine.UI.Layout;

/// <summary>Room inside the edges of a group, in whole units.</summary>
public readonly record struct Padding(int Left, int Right, int Top, int Bottom)
{
    public static Padding All(int room) => new(room, room, room, room);

    public int Horizontal => Left + Right;

    public int Vertical => Top + Bottom;
}

/// <summary>Nine places in a rectangle.</summary>
public enum Alignment
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}

/// <summary>Places the active children of its object. Children that ignore the layout stay where they are.</summary>
public abstract class LayoutGroup : UiComponent, ILayoutElement, ILayoutController
{
    private readonly List<RectTransform> children = [];
    private Vector2 min;
    private Vector2 preferred;
    private Vector2 flexible;

    public Padding Padding
    {
        get;
        set => SetLayout(ref field, value);
    }

    public Alignment ChildAlignment
    {
        get;
        set => SetLayout(ref field, value);
    }

    public float MinWidth => min.X;

    public float PreferredWidth => preferred.X;

    public float FlexibleWidth => flexible.X;

    public float MinHeight => min.Y;

    public float PreferredHeight => preferred.Y;

    public float FlexibleHeight => flexible.Y;

    /// <summary>The children that take part in the current layout pass.</summary>
    protected ReadOnlySpan<RectTransform> Children => CollectionsMarshal.AsSpan(children);

    /// <summary>0 for the left or upper end, 1 for the other one.</summary>
    protected Vector2 AlignmentShare => new((int)ChildAlignment % 3 * 0.5f, (int)ChildAlignment / 3 * 0.5f);

    public void CalculateWidths()
    {
        children.Clear();
        foreach (var child in SceneObject.ChildList)
        {
            if (child is { IsActive: true, IsUi: true } && !LayoutSizes.IsIgnored(child))
                children.Add(child.Rect);
        }

        (min.X, preferred.X, flexible.X) = Measure(Axis.Horizontal);
    }

    public void CalculateHeights() => (min.Y, preferred.Y, flexible.Y) = Measure(Axis.Vertical);

    public void ArrangeWidths() => Arrange(Axis.Horizontal);

    public void ArrangeHeights() => Arrange(Axis.Vertical);

    protected abstract (float Min, float Preferred, float Flexible) Measure(Axis axis);

    protected abstract void Arrange(Axis axis);
}
