/*
 * Reads what an object's enabled layout components ask for, so that groups and size fitters get
 * one number per axis. Min, Preferred and Flexible go through Find, which yields 0 when no
 * component has a say.
 */
namespace Engine.UI.Layout;

/// <summary>The sizes that objects asked for in the last layout pass.</summary>
internal static class LayoutSizes
{
    public static bool IsIgnored(SceneObject child)
    {
        foreach (var component in child.ComponentList)
        {
            if (component is LayoutElement { IgnoresLayout: true, IsEnabled: true })
                return true;
        }

        return false;
    }

    public static float Min(RectTransform rect, Axis axis) =>
        axis == Axis.Horizontal ? Find(rect, static element => element.MinWidth) : Find(rect, static element => element.MinHeight);

    public static float Preferred(RectTransform rect, Axis axis) =>
        Math.Max(
            Min(rect, axis),
            axis == Axis.Horizontal
                ? Find(rect, static element => element.PreferredWidth)
                : Find(rect, static element => element.PreferredHeight)
        );

    public static float Flexible(RectTransform rect, Axis axis) =>
        axis == Axis.Horizontal
            ? Find(rect, static element => element.FlexibleWidth)
            : Find(rect, static element => element.FlexibleHeight);

    /// <summary>
    /// A negative value is skipped before it can raise the priority, so an element that leaves a
    /// value open does not hide lower ones. If priority 0 asks for 200, an element of priority 1
    /// makes it 80 by saying 80, but leaves it at 200 by saying -1.
    /// </summary>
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
