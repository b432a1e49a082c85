namespace Engine.UI.Layout;

/// <summary>The sizes that objects asked for in the last layout pass.</summary>
public static class LayoutSizes
{
    /// <summary>The size the rectangle would like; -1 and below count as none.</summary>
    public static Vector2 GetPreferredSize(this RectTransform rect) =>
        new(Preferred(rect, Axis.Horizontal), Preferred(rect, Axis.Vertical));

    internal static bool IsIgnored(SceneObject child)
    {
        foreach (var component in child.ComponentList)
        {
            if (component is LayoutElement { IgnoresLayout: true, IsEnabled: true })
                return true;
        }

        return false;
    }

    internal static float Min(RectTransform rect, Axis axis) =>
        axis == Axis.Horizontal ? Find(rect, static element => element.MinWidth) : Find(rect, static element => element.MinHeight);

    internal static float Preferred(RectTransform rect, Axis axis) =>
        Math.Max(
            Min(rect, axis),
            axis == Axis.Horizontal
                ? Find(rect, static element => element.PreferredWidth)
                : Find(rect, static element => element.PreferredHeight)
        );

    internal static float Flexible(RectTransform rect, Axis axis) =>
        axis == Axis.Horizontal
            ? Find(rect, static element => element.FlexibleWidth)
            : Find(rect, static element => element.FlexibleHeight);

    private static float Find(RectTransform rect, Func<ILayoutElement, float> read)
    {
        var (found, priority) = (0f, int.MinValue);
        foreach (var component in rect.SceneObject.ComponentList)
        {
            if (component is not ILayoutElement element || !component.IsEnabled || element.LayoutPriority < priority)
                continue;
            if (read(element) is not (>= 0f and var value))
                continue;

            found = element.LayoutPriority > priority ? value : Math.Max(found, value);
            priority = element.LayoutPriority;
        }

        return found;
    }
}
