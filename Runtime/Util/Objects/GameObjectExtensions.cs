using Engine.Drawing;

namespace Lattix.Util.Objects;

/// <summary>Settings for a whole tree of objects, inactive ones included.</summary>
public static class GameObjectExtensions
{
    public static void SetLayerRecursively(this SceneObject obj, int layer)
    {
        obj.Layer = layer;
        foreach (var child in obj.Children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>Puts every canvas and sprite into the sorting layer of this name.</summary>
    public static void SetSortingLayerRecursively(this SceneObject obj, string layerName) =>
        obj.SetSortingLayerRecursively(World.Current.Layers.SortingLayers.First(layer => layer.Name == layerName));

    /// <summary>Puts every canvas and sprite into the sorting layer of this id.</summary>
    public static void SetSortingLayerRecursively(this SceneObject obj, int layerID) =>
        obj.SetSortingLayerRecursively(World.Current.Layers.SortingLayers.First(layer => layer.Id == layerID));

    /// <summary>Brings every canvas and sprite forward, or back with a number below 0.</summary>
    public static void AdjustSortingOrderRecursively(this SceneObject obj, int adjustment)
    {
        foreach (var sortable in obj.GetComponentsInChildren<ISortable>(includeInactive: true))
            sortable.SortOrder += adjustment;
    }

    private static void SetSortingLayerRecursively(this SceneObject obj, SortingLayer layer)
    {
        foreach (var sortable in obj.GetComponentsInChildren<ISortable>(includeInactive: true))
            sortable.SortingLayer = layer;
    }
}
