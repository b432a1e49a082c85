namespace Engine.Drawing;

/// <summary>Paints itself over the 3D picture in every frame.</summary>
public interface IScreenLayer
{
    /// <summary>All of a higher group lie on top of all of a lower one. What isn't sorted by the game lies over what is.</summary>
    int Group => int.MaxValue;

    /// <summary>Higher ones of the same group lie on top.</summary>
    int Order { get; }

    void Paint(Painter painter);
}

/// <summary>All that is drawn over the 3D picture, from the lowest layer to the highest. One that fails leaves the others whole.</summary>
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

    /// <summary>Keeps layers of one order in the order of their arrival. Nearly always there is nothing to move.</summary>
    private void Sort()
    {
        for (var i = 1; i < layers.Count; i++)
        {
            for (var j = i; j > 0 && IsAbove(layers[j - 1], layers[j]); j--)
                (layers[j - 1], layers[j]) = (layers[j], layers[j - 1]);
        }
    }
}
