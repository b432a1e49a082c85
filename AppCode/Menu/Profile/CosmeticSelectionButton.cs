/*
 * Pairs a toggle and an image with the cosmetic item they stand for; Item is null until Initialize
 * has run.
 */
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.GameData;

namespace PDLX.Menu.Profile;

/// <summary>The button of one cosmetic item.</summary>
public abstract class CosmeticSelectionButton<TItem> : Component
    where TItem : CosmeticInventoryItem
{
    public required Toggle Toggle { get; init; }

    public required Image Image { get; init; }

    [NotSerialized]
    public TItem? Item { get; private set; }

    public void Initialize(TItem item)
    {
        Item = item;
        item.LoadInto(Image, ImageUtil.ItemFadeSeconds);
    }
}

/// <summary>
/// The closed types fix the item type, so that each panel can name its button as a type argument.
/// </summary>
public sealed class AvatarSelectionButton : CosmeticSelectionButton<AvatarInventoryItem>;

public sealed class BannerSelectionButton : CosmeticSelectionButton<BannerInventoryItem>;
