using Engine.UI;

namespace Lattix.Util;

/// <summary>Settings for a whole tree of objects, inactive ones included.</summary>
public static class GameObjectExtensions
{
    public static void SetLayerRecursively(this SceneObject obj, int layer)
    {
        obj.Layer = layer;
        foreach (var child in obj.Children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>Brings every canvas forward, or back with a number below 0.</summary>
    public static void AdjustSortingOrderRecursively(this SceneObject obj, int adjustment)
    {
        foreach (var canvas in obj.GetComponentsInChildren<Canvas>(includeInactive: true))
            canvas.SortOrder += adjustment;
    }
}
