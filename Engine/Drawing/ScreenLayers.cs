namespace Engine.Drawing;

/// <summary>Paints itself over the 3D picture in every frame.</summary>
public interface IScreenLayer
{
    /// <summary>The layer's group; higher groups are drawn on top. Layers outside the game's sorting are drawn last.</summary>
    int Group => int.MaxValue;

    /// <summary>The order within the group; higher values are drawn on top.</summary>
    int Order { get; }

    void Paint(Painter painter);
}

/// <summary>
/// Everything drawn over the 3D picture, from the lowest layer to the highest. An exception in one layer does not affect the others.
/// </summary>
public sealed class ScreenLayers
{
    private readonly List<IScreenLayer> layers = [];

    /// <summary>The sorting layers that the game can find by name or id; it adds its own.</summary>
    public List<SortingLayer> SortingLayers { get; } = [SortingLayer.Default];

    public void Add(IScreenLayer layer) => layers.Add(layer);

    public void Remove(IScreenLayer layer) => layers.Remove(layer);

    public void Paint(Painter painter)
    {
        Sort();
        foreach (var layer in layers)
        {
            painter.Reset();
            try
            {
                layer.Paint(painter);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, layer);
            }
        }
    }

    internal static bool IsAbove(IScreenLayer layer, IScreenLayer other) =>
        layer.Group == other.Group ? layer.Order > other.Order : layer.Group > other.Group;

    /// <summary>A stable sort that is cheap for a list that is already in order.</summary>
    private void Sort()
    {
        for (var i = 1; i < layers.Count; i++)
        {
            for (var j = i; j > 0 && IsAbove(layers[j - 1], layers[j]); j--)
                (layers[j - 1], layers[j]) = (layers[j], layers[j - 1]);
        }
    }
}
