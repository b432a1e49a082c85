namespace Engine.UI.Layout;

/// <summary>
/// Rebuilds layouts: all widths first, then all heights, because a text's height depends on its width. Preferred sizes are gathered
/// bottom-up and sizes assigned top-down. Unchanged subtrees are skipped.
/// </summary>
public static class LayoutPass
{
    /// <summary>Lays out a subtree at once, so that its sizes can be read on the next line.</summary>
    public static void RebuildLayout(this RectTransform root)
    {
        root.ArrangedVersion = -1;
        Rebuild(root);
    }

    /// <summary>Lays out what has changed since the last time.</summary>
    internal static void Update(RectTransform root)
    {
        if (!NeedsLayout(root) || !root.SceneObject.IsActive)
            return;

        if (IsController(root))
        {
            Rebuild(root);
            return;
        }

        foreach (var child in root.SceneObject.ChildList)
        {
            if (child.Transform is RectTransform rect)
                Update(rect);
        }

        root.ArrangedVersion = root.LayoutVersion;
    }

    private static void Rebuild(RectTransform root)
    {
        Calculate(root, Axis.Horizontal);
        Arrange(root, Axis.Horizontal);
        Calculate(root, Axis.Vertical);
        Arrange(root, Axis.Vertical);
    }

    private static bool NeedsLayout(RectTransform rect) => rect.ArrangedVersion != rect.LayoutVersion;

    private static bool IsController(RectTransform rect)
    {
        foreach (var component in rect.SceneObject.ComponentList)
        {
            if (component is ILayoutController && component.IsEnabled)
                return true;
        }

        return false;
    }

    private static void Calculate(RectTransform rect, Axis axis)
    {
        foreach (var child in rect.SceneObject.ChildList)
        {
            if (child.IsActive && child.Transform is RectTransform inner && NeedsLayout(inner))
                Calculate(inner, axis);
        }

        foreach (var component in rect.SceneObject.ComponentList)
        {
            if (component is not ILayoutElement element || !component.IsEnabled)
                continue;

            try
            {
                if (axis == Axis.Horizontal)
                    element.CalculateWidths();
                else
                    element.CalculateHeights();
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, component);
            }
        }
    }

    /// <summary>A child that gets another size by this needs a layout from then on, and has its turn here as well.</summary>
    private static void Arrange(RectTransform rect, Axis axis)
    {
        Arrange(rect.SceneObject.ComponentList, axis, onlySelf: true);
        Arrange(rect.SceneObject.ComponentList, axis, onlySelf: false);
        foreach (var child in rect.SceneObject.ChildList)
        {
            if (child.IsActive && child.Transform is RectTransform inner && NeedsLayout(inner))
                Arrange(inner, axis);
        }

        if (axis == Axis.Vertical)
            rect.ArrangedVersion = rect.LayoutVersion;
    }

    private static void Arrange(List<Component> components, Axis axis, bool onlySelf)
    {
        foreach (var component in components)
        {
            if (component is not ILayoutController controller || !component.IsEnabled || controller is ILayoutSelfController != onlySelf)
                continue;

            try
            {
                if (axis == Axis.Horizontal)
                    controller.ArrangeWidths();
                else
                    controller.ArrangeHeights();
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, component);
            }
        }
    }
}
