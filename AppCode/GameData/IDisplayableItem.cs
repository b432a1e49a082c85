using Engine.UI.Graphics;

namespace PDLX.GameData;

/// <summary>An item that cards of rewards and of the shop can show.</summary>
public interface IDisplayableItem
{
    void LoadThumbnail(Image image);

    /// <summary>The picture needs a card of its own width.</summary>
    bool WideImage { get; }
}
