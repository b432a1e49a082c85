namespace Engine.UI.Layout;

/// <summary>
/// Renews layouts: first all widths, then all heights, because a text is as high as its width makes it. Wishes are asked
/// from the children upwards, sizes are handed from the parents downwards.
/// </summary>
public static class LayoutPass
{
    /// <summary>The rectangles being laid out, parents before children. A layout within a layout uses the room behind them.</summary>
    private static readonly List<RectTransform> Rects = [];

    /// <summary>Lays out a subtree at once, so that its sizes can be read on the next line.</summary>
    public static void RebuildLayout(this RectTransform root)
    {
        var start = Rects.Count;
        try
        {
            Collect(root);
            CalculateAndArrange(start, Axis.Horizontal);
            CalculateAndArrange(start, Axis.Vertical);
            for (var i = start; i < Rects.Count; i++)
                Rects[i].ArrangedVersion = Rects[i].LayoutVersion;
        }
        finally
        {
            Rects.RemoveRange(start, Rects.Count - start);
        }
    }

    /// <summary>Lays out what has changed since the last time.</summary>
    internal static void Update(RectTransform root)
    {
        if (root.ArrangedVersion == root.LayoutVersion || !root.SceneObject.IsActive)
            return;

        if (IsController(root))
        {
            root.RebuildLayout();
            return;
        }

        foreach (var child in root.SceneObject.ChildList)
        {
            if (child.Transform is RectTransform rect)
                Update(rect);
        }

        root.ArrangedVersion = root.LayoutVersion;
    }

    private static bool IsController(RectTransform rect)
    {
        foreach (var component in rect.SceneObject.ComponentList)
        {
            if (component is ILayoutController && component.IsEnabled)
                return true;
        }

        return false;
    }

    private static void Collect(RectTransform rect)
    {
        Rects.Add(rect);
        foreach (var child in rect.SceneObject.ChildList)
        {
            if (child.IsActive && child.Transform is RectTransform inner)
                Collect(inner);
        }
    }

    private static void CalculateAndArrange(int start, Axis axis)
    {
        var end = Rects.Count;
        for (var i = end - 1; i >= start; i--)
            Calculate(Rects[i].SceneObject.ComponentList, axis);

        for (var i = start; i < end; i++)
        {
            var components = Rects[i].SceneObject.ComponentList;
            Arrange(components, axis, onlySelf: true);
            Arrange(components, axis, onlySelf: false);
        }
    }

    private static void Calculate(List<Component> components, Axis axis)
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsEnabled)
                continue;

            if (axis == Axis.Horizontal)
                element.CalculateWidths();
            else
                element.CalculateHeights();
        }
    }

    private static void Arrange(List<Component> components, Axis axis, bool onlySelf)
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutController controller || !components[i].IsEnabled || controller is ILayoutSelfController != onlySelf)
                continue;

            if (axis == Axis.Horizontal)
                controller.ArrangeWidths();
            else
                controller.ArrangeHeights();
        }
    }
}
