namespace Engine.Drawing;

/// <summary>A named group of canvases and sprites that is drawn as a whole over the groups before it.</summary>
/// <param name="Order">Higher ones lie on top, whatever the orders within them.</param>
public sealed record SortingLayer(int Id, string Name, int Order)
{
    public static SortingLayer Default { get; } = new(0, "Default", 0);
}

/// <summary>A component whose place among the things drawn over the 3D picture can be chosen.</summary>
public interface ISortable : IScreenLayer
{
    SortingLayer SortingLayer { get; set; }

    /// <summary>The order within the sorting layer; higher values are drawn on top.</summary>
    int SortOrder { get; set; }

    int IScreenLayer.Group => SortingLayer.Order;

    int IScreenLayer.Order => SortOrder;
}
