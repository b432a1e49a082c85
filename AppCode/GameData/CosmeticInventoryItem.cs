/*
 * Gives profile pictures a sprite and a way to fade it into an image; avatars and banners add
 * nothing of their own and differ only by type.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using PDLX.Menu;

namespace PDLX.GameData;

/// <summary>A picture for the player's profile.</summary>
public abstract class CosmeticInventoryItem : InventoryItem
{
    public AssetReference<Sprite>? Sprite { get; set; }

    public void LoadInto(Image image, float fadeDuration) => ImageUtil.LoadSpriteWithFade(Sprite, image, fadeDuration);
}

public sealed class AvatarInventoryItem : CosmeticInventoryItem;

public sealed class BannerInventoryItem : CosmeticInventoryItem;
