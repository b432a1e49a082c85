using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>One avatar or banner to choose.</summary>
public sealed class CosmeticSelectionButton : Component
{
    public required Toggle Toggle { get; init; }

    public required Image Image { get; init; }

    [NotSerialized]
    public CosmeticInventoryItem? Item { get; private set; }

    public void Initialize(CosmeticInventoryItem item)
    {
        Item = item;
        item.LoadInto(Image, ImageUtil.ItemFadeSeconds);
    }
}
