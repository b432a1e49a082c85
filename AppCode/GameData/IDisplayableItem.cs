using Engine.UI.Graphics;

namespace PDLX.GameData;

/// <summary>An item whose picture reward and shop cards can show.</summary>
public interface IDisplayableItem
{
    void LoadThumbnail(Image image);

    /// <summary>The picture is wide, so the card uses its wide layout.</summary>
    bool WideImage { get; }
}
