/*
 * Copies a dragged item onto the canvas, strips the copy of what reacts to dragging and clicking,
 * and gives it the source's size, rotation and scale. DraggableImage moves the result and destroys
 * it when the drag is over.
 */
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layout;
using Lattix.DependencyInjection;

namespace PDLX.Kit.Dragging;

/// <summary>Makes the translucent copy of an item that follows the pointer.</summary>
internal static class DragProxy
{
    private const float Alpha = 0.6f;

    public static RectTransform Create(RectTransform source, Canvas canvas, float scale, IInstantiator instantiator)
    {
        var size = SizeOf(source);
        var copy = source.SceneObject.Copy();
        copy.Name = $"{source.SceneObject.Name} (Drag)";
        // Blocking no hits lets the pointer reach the drop target underneath the copy.
        var group = copy.GetOrAddComponent<CanvasGroup>();
        (group.Alpha, group.BlocksHits) = (Alpha, false);

        var proxy = instantiator.Instantiate(copy, canvas.SceneObject)!;
        // The array is a snapshot, as the loop destroys components.
        foreach (var component in proxy.GetComponentsInChildren<Component>(includeInactive: true).ToArray())
        {
            if (component is IDraggable or DraggableImage or Button)
            {
                component.IsEnabled = false;
                component.Destroy();
            }
        }

        var rect = proxy.Rect.Place(new Vector2(0.5f), Vector2.Zero, size);
        // DraggableImage puts the position at the pointer, so this keeps the copy's middle there.
        rect.Pivot = new Vector2(0.5f);
        rect.LocalRotation = source.LocalRotation;
        rect.LocalScale = source.LocalScale * scale;
        rect.RebuildLayout();
        return rect;
    }

    /// <summary>An item that was just put into a grid has no size yet.</summary>
    private static Vector2 SizeOf(RectTransform source)
    {
        if (HasSize() || source.SceneObject.GetComponentInParent<GridGroup>() is not { } grid)
            return source.Size;

        grid.Rect.RebuildLayout();
        // If the rebuilt layout still gives no size, the grid's cell size stands in.
        return HasSize() ? source.Size : grid.CellSize;

        bool HasSize() => source.Size is { X: > 0f, Y: > 0f };
    }
}
